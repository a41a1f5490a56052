import { useHardwareKeys } from '@/platform/keys.ts';
import type { RoomState } from './state.ts';

type Actions = Record<string, (() => unknown) | undefined>;

interface Keys {
  lobby: Actions;
  play: Actions;
  /** The action of Enter after the match. */
  finish: () => unknown;
}

/**
 * The command keys of a real keyboard, by name, or by code where two keys have the same name. Letters go to the letter
 * keyboard.
 */
export function useRoomKeys(state: RoomState, { lobby, play, finish }: Keys) {
  useHardwareKeys(({ key, code }) => {
    if (key === 'Enter' && state.message) {
      state.message = '';
      return true;
    }
    const actions = !state.isPlaying ? lobby : state.ending ? { Enter: finish } : play;
    const action = actions[key] ?? actions[code];
    action?.();
    return action !== undefined;
  });
}
