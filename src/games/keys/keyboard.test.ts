/*
 * Mounts the real page stack with two pages that both show the letter keyboard. Only "game"
 * controls it through `useKeyboardState`, following `isOpen`, while "drill" leaves it alone. Key
 * events land in the shared `typed`, and the open state is read from the store.
 */
import { defineComponent, h, ref } from 'vue';
import { mount } from '@vue/test-utils';
import { createPinia, setActivePinia } from 'pinia';
import { beforeEach, expect, test, vi } from 'vitest';
import { useGameStore } from '@/core/store.ts';
import PageStack from '@/platform/pages/PageStack.vue';
import { goBack, openPage, registerPages, relaunch, type Address } from '@/platform/pages/index.ts';
import type { KeyboardInputEvent } from './answer.ts';
import LetterKeyboard from './LetterKeyboard.vue';
import { useKeyboardState } from './useKeyboardState.ts';

const typed: KeyboardInputEvent[] = [];
const isOpen = ref(true);

const page = (path: string, setup: () => void) => ({
  path,
  view: async () => ({
    default: defineComponent(() => {
      // Runs inside the component's setup, so that `usePage` and the effects in `useKeyboardState`
      // belong to this page and end with it.
      setup();
      return () => h(LetterKeyboard, { showDelete: true, onInput: (event) => typed.push(event) });
    }),
  }),
});
registerPages([page('game', () => useKeyboardState(() => isOpen.value)), page('drill', () => undefined)]);
const game = '/game' as Address;
const drill = '/drill' as Address;

const press = (...keys: string[]) =>
  keys.forEach((key) => document.dispatchEvent(new KeyboardEvent('keydown', { key })));

beforeEach(() => {
  vi.stubGlobal('fetch', () => Promise.reject(new Error('There are no sounds here.')));
  // A new store for each test, or a keyboard closed by one test would stay closed in the next.
  setActivePinia(createPinia());
  typed.length = 0;
  isOpen.value = true;
});

// Six inputs give four events. "del" is reported even when there is nothing to delete, but a digit
// is not reported at all.
test('the keyboard reports each key and the text so far', async () => {
  const app = mount(PageStack);
  await relaunch(game);
  await vi.dynamicImportSettled();
  press('Backspace', 'a', '4', 'B');
  await app.get('[aria-label=b]').trigger('pointerdown');
  press('Backspace');
  expect(typed).toEqual([
    { keyboardValue: '', target: 'del' },
    { keyboardValue: 'a', target: 'a' },
    { keyboardValue: 'ab', target: 'b' },
    { keyboardValue: 'a', target: 'del' },
  ]);
  app.unmount();
});

test('a page closes the keyboard only for itself', async () => {
  const app = mount(PageStack);
  const state = () => useGameStore().keyboardState;
  await relaunch(game);
  isOpen.value = false;
  await vi.waitUntil(() => !state());
  press('a');
  expect(typed).toEqual([]);

  // Hiding the game page releases the keyboard, going back closes it again because `isOpen` is
  // still false, and removing the page releases it for good.
  await openPage(drill);
  await vi.waitUntil(state);
  await goBack();
  await vi.waitUntil(() => !state());
  await relaunch(drill);
  await vi.waitUntil(state);
  app.unmount();
});
