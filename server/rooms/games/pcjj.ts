/*
 * Supplies the parts of a spelling contest that are special to rooms: one player's turn, which all
 * others watch, and the final message. `playContest` runs the rounds and calls them. A turn says
 * the word, gathers letters in `turn.typed` while a clock of 60 seconds runs, stores the result of
 * that period in `turn.answer`, and is then closed.
 */
import type { RoomTag } from '../../../contract/rooms.ts';
import { isAnswer, isLetter } from '../answers.ts';
import { prepareClips } from '../scenes.ts';
import { seatInfo } from '../seat.ts';
import { closeTurn, hearSpeller, outcomeOf, playContest, sayWord, type Lead } from './contest.ts';
import type { Game } from './game.ts';

/** In rooms all players see each typed or deleted letter, and each second. */
const inRooms: Lead = {
  mostRounds: 10,

  async playTurn(during, turn) {
    const { match } = during;
    const { seat } = turn;
    const tellOthers = (tag: RoomTag) => match.tell(tag, {}, match.othersThan(seat));
    await sayWord(during, turn);
    // The speller may leave while the word is being read. Returning here spares the others a clock
    // of 60 seconds.
    if (seat.hasLeft) return;
    turn.answer = await during.period<string>(60, (period) => {
      period.everySecond((passed) => match.tell('#60秒倒计时#', { _downtime60: passed }));
      hearSpeller(period, turn, {
        relay: tellOthers,
        type(letter) {
          // The whole text is checked as well as the letter, so `turn.typed` stays acceptable as
          // an answer.
          if (!isLetter(letter) || !isAnswer(turn.typed + letter)) return;
          turn.typed += letter;
          tellOthers(`keydown_${letter}`);
        },
        erase(rest) {
          // Deleting can only shorten the text: after "tige", "tig" is accepted and "tog" is not.
          if (!turn.typed.startsWith(rest)) return;
          turn.typed = rest;
          tellOthers(`delKey_${rest}`);
        },
      });
    });
    await closeTurn(during, turn);
  },

  end(match, played, champions) {
    const seats = match.players.map((seat) =>
      seatInfo(seat, { status: 100, yousheng: champions.includes(seat) ? 1 : 0 }),
    );
    match.finish('比赛结束：冠军出来啦', { _total_user_info: seats }, outcomeOf(played, champions));
  },
};

export const pcjj: Game = {
  remark:
    '大家轮流听单词、拼单词，拼对的选手进入下一轮。最后留下的一位挑战冠军词汇，拼对就是冠军！\n\n' +
    '拼对1至3个单词不计分；4至6个，每个计1分；7至9个，每个计2分；以此类推。冠军至少得3分。',
  steps: [
    '所有选手都准备好以后，房主点击“开始”。谁先拼、谁后拼，由抽签决定。',
    '轮到你时，先听发音官读单词，再在60秒内用键盘拼出来。没听清？可以再听一遍单词、释义或者例句。',
    '拼对晋级，拼错或超时淘汰。如果这一轮没有人拼对，大家就再来一轮。',
    '只剩一位选手时，他要拼冠军词汇。拼对就是冠军；拼错了，就回去和上一轮被淘汰的选手再比一次。',
  ],
  prepare: ({ words }) => prepareClips(words[0]!.spelling, 'reading'),
  play: (match) => playContest(match, inRooms),
};
