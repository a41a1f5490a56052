import { createPinia, defineStore } from 'pinia';
import { createPersistedState } from 'pinia-plugin-persistedstate';
import { storage } from '@/platform/storage.ts';

export const pinia = createPinia().use(
  createPersistedState({
    storage: {
      getItem: (key) => (storage.read(key) as string | undefined) ?? null,
      setItem: (key, value) => storage.write(key, value),
    },
  }),
);

export const useSystemStore = defineStore('system', {
  state: () => ({
    /** The logo in the header of the training pages. */
    globalBannerLogoUrl: '',
  }),
  persist: true,
});

export const useUserStore = defineStore('user', {
  state: () => ({ username: '' }),
  persist: true,
});

export const useGameStore = defineStore('game', {
  state: () => ({
    /** While this is false, the letter keyboards ignore all keys. */
    keyboardState: true,
  }),
});
