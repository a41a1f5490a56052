import type { RoomAnswerItem } from '../../contract/records/room.ts';
import type { Seat } from './seat.ts';

/** What a player can have typed. */
export const isAnswer = (text: string) => /^[a-z]{1,50}$/i.test(text);

/** Capital letters are no mistake. */
export const spells = (text: string | undefined, word: string) => text?.toLowerCase() === word;

/** The answer cards of players who were all asked for the same words. What somebody left out stands there empty. */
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
