import type { RoomAnswerItem } from '../../contract/records/room.ts';
import type { Seat } from './seat.ts';

/** Whether a text can be the answer of a player. */
export const isAnswer = (text: string) => /^[a-z]{1,50}$/i.test(text);

/** Whether a text can be a letter that a player types. All players see it, so no other text may pass. */
export const isLetter = (text: string) => /^[a-z]$/.test(text);

/** Ignores the difference between capital and small letters. */
export const spells = (text: string | undefined, word: string) => text?.toLowerCase() === word;

/** The answer cards of players who were all asked for the same words. A missing answer is empty. */
export const cardsOf = (
  seats: Seat[],
  words: string[],
  answerOf: (
    seat: Seat,
    word: string,
    round: number,
  ) => Pick<RoomAnswerItem, 'answer' | 'ok_status' | 'select_item' | 'whole'>,
) =>
  seats.flatMap((seat) =>
    words.map((word, index) => {
      const round = index + 1;
      return { user_id: seat.userId, round, word, ...answerOf(seat, word, round) };
    }),
  );
