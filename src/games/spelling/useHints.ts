import type { TestWord } from '@contract/rooms.ts';
import type { Hint } from '@/core/util/index.ts';
import type { Room } from '../room/room.ts';
import { clipOf } from '../voice/clips.ts';
import type { ClipKind } from '../voice/usePageVoice.ts';

interface Options {
  word: () => TestWord | undefined;
  /** Whether this player may ask now. Usually he may while he does not have to wait. */
  mayAsk?: () => boolean;
}

/** The clips that a speller can ask for: with the buttons of `HintBoard`, with keys, or aloud. */
export function useHints(room: Room, { word, mayAsk: isOpen = () => !room.state.isWaiting }: Options) {
  const { voice, isPractice, listening, send } = room;

  /** Online the server passes the hint on to the other players. */
  function ask(kind: ClipKind) {
    const current = word();
    if (!current || !isOpen() || voice.clip === kind) return;
    voice.say(clipOf(current, kind), kind);
    if (!isPractice) send(`play_${kind.replaceAll('_', '')}`);
  }
  const speak = () => void (isOpen() && listening.toggle());

  return {
    isOpen,
    ask,
    speak,
    keys: {
      1: () => ask('word'),
      2: () => ask('sentence'),
      3: () => ask('definition'),
      ' ': speak,
    },
    onHint(hint: Hint) {
      if (hint === 'word' || hint === 'definition' || hint === 'sentence') ask(hint);
    },
  };
}
export type Hints = ReturnType<typeof useHints>;
