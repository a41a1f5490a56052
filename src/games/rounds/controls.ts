import { wordVoiceUrl } from '@/core/util/index.ts';
import type { Room } from '../room/room.ts';
import { keyListening } from '../voice/useVoiceCommands.ts';
import type { Rounds } from './useRounds.ts';

/** Controls without the screen that most games in rounds have: buzzing with a key, and asking aloud for the word. */
export const roundControls = (room: Room, round: Rounds, submit = round.submit) => ({
  keys: {
    ShiftLeft: round.buzz,
    Z: round.buzz,
    Enter: submit,
    ' ': () => void (round.isMine && room.listening.toggle()),
  },
  listening: keyListening,
  onHint(hint: string) {
    if (hint !== 'word' || !round.isMine || !round.item) return;
    room.voice.say(wordVoiceUrl(round.item.word), 'word');
    room.send('play_word');
  },
});
