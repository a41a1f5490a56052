/*
 * Deals the puzzles of a match and plays them round by round: clips are heard, a countdown
 * follows, the player who buzzes first picks tiles, and a failure hands the turn to the other one.
 * The same functions serve all three games, which differ in the rules they pass to `play` and in
 * their help texts. The dealt puzzles stay in the closure of `play`, so the rounds and the final
 * ranking read the same list. The table carries the turns, the noted answers and the frames from
 * step to step.
 */
import type { RoomRankEntry } from '../../../contract/records/room.ts';
import { characterSeconds, clipUrl, type CharacterClip } from '../../characters/clips.ts';
import { dealHalves, dealWords, type Puzzle } from '../../characters/puzzles.ts';
import { oneOf } from '../../random.ts';
import type { Match } from '../match.ts';
import type { Stretch } from '../period.ts';
import { countDown, playRounds, tellAnswer } from '../rounds.ts';
import { listen, prepare } from '../scenes.ts';
import type { Seat } from '../seat.ts';
import type { Table } from '../table.ts';
import type { Game } from './game.ts';

/** The three games in which characters are picked from tiles. */

interface Rules {
  /** The clip that is heard first. The definition follows. */
  opening: Extract<CharacterClip, 'pinyin' | 'definition'>;
  /**
   * Seconds for the buzz and both turns together, so a late buzz leaves less time to pick. The
   * frame field is named after the number: 45 is shown in `_downtime45`.
   */
  clock: 45 | 60;
  deal: (levels: readonly number[], count: number) => Puzzle[];
  points: 'sqpp_point' | 'mlbs_point' | 'fktyz_point';
}

const rounds = 7;

/** The fields of a frame for the tiles and the picked ones. */
const tilesWith = ({ tiles }: Puzzle, picked = '') => ({
  _choice: tiles.map((value) => ({ value, status: picked.includes(value) })),
  _select_item: picked.length,
  _inputting_content: picked,
});

/**
 * A player picks tiles and submits them. Resolves to the picked tiles. Each pick gives him new time, and when the time
 * is up, the picked tiles count. Where only one tile is wanted, the next pick replaces it.
 */
const pickTiles = (table: Table, time: Stretch, seat: Seat, puzzle: Puzzle) =>
  time.period<string>(Infinity, async (picking) => {
    const wanted = puzzle.answer.length;
    // Keeps the order of the picks. With two tiles wanted, 公园元 becomes 园元. Repeated and unknown
    // tiles drop out first, so they cannot push out a valid one.
    const choose = (said = '') =>
      [...new Set(said)]
        .filter((tile) => puzzle.tiles.includes(tile))
        .slice(-wanted)
        .join('');

    const robotText = table.match.skill.succeeds() ? puzzle.answer : oneOf(puzzle.slips);
    // Seconds from the start of the turn. With two tiles, the picks come at 1.5 to 3.5 and at 2.3
    // to 5.3, and the submission at 3.1 to 7.1. Each pick renews the time, so only the gaps have
    // to be short enough.
    let moment = 1.5 + Math.random() * 2;
    for (let count = 1; count <= wanted; count++) {
      picking.robotSends(seat, moment, '选中选项', robotText.slice(0, count));
      moment += 0.8 + Math.random();
    }
    picking.robotSends(seat, moment, '提交答案', 0, puzzle.answer, robotText);

    for (let picked = ''; ; table.show('【操作成功】', tilesWith(puzzle, picked))) {
      const said = await table.act<string>(picking, seat, table.secondsToAct, (turn) => {
        for (const verb of ['选中选项', '取消选项'] as const)
          turn.hear(verb, ([values]) => turn.end(choose(values)), seat);
        // A submission must name the word of this round, and enough tiles must be picked.
        // Otherwise it is ignored and the turn goes on.
        turn.hear(
          '提交答案',
          ([, about]) => about === table.word && picked.length === wanted && turn.end(),
          seat,
        );
      });
      // A submission and the end of the time both give undefined. An empty string is different:
      // the player has taken back his last tile and is still choosing.
      if (said === undefined) return picked;
      picked = said;
    }
  });

/** The turn of one player. After the first failure the other player has a turn. */
async function haveGo(table: Table, time: Stretch, seat: Seat, puzzle: Puzzle, isLastChance = false) {
  // A stretch that ends without a result counts as nothing picked, and so as a failure.
  const picked = (await pickTiles(table, time, seat, puzzle)) ?? '';
  const isRight = picked === puzzle.answer;
  table.note(seat, picked, isRight, { picked });
  // Wrong tiles in full number get another verdict than too few tiles, whether they were submitted
  // or the time ran out.
  const isComplete = picked.length === puzzle.answer.length;
  const verdict = isRight ? '【回答正确】' : isComplete ? '【已作答:回答错误】' : '【未作答:回答错误】';
  // Pages tell the other player to answer when this number is 1.
  const passes = isRight ? {} : { _change_people_num: isLastChance ? 2 : 1 };
  table.show(verdict, { _ok_status: isRight ? 1 : 0, _downtime5: 0, ...passes });
  return isRight;
}

/**
 * All players hear the question and see the tiles. The player who buzzes first picks. If he fails, the other player may
 * pick.
 */
async function playPuzzle(table: Table, puzzle: Puzzle, { opening, clock }: Rules) {
  const { match } = table;
  const { entry, answer, question } = puzzle;
  const untouched = tilesWith(puzzle);
  // Returns a function, so that the work for a clip waits until the receiver asks for it.
  const clip = (kind: CharacterClip) => () => characterSeconds(entry, kind);

  const asked = { ...untouched, _item: answer.length, _question: question };
  table.show(['#播放第一遍word#', `play_${opening}`], asked);
  await listen(match, clip(opening));
  table.show(['#播放第二遍word#', 'play_definition']);
  await listen(match, clip('definition'), 3); // the countdown runs during the last seconds of the clip
  table.show('#比赛进行中#');

  await countDown(table, clock);
  // Only a right answer makes this true. After two failures it is false, and the correct answer is
  // played.
  const isSolved = await table.runClock(clock, `_downtime${clock}`, async (time) => {
    const first = await table.buzz(time);
    table.show('【抢答成功】', { ...table.turnOf(first), ...untouched });
    if (await haveGo(table, time, first, puzzle)) return true;
    // The untouched tiles go along, so that the second player does not start with the picks of the
    // first.
    return haveGo(table, time, await table.passTurn(time, first, untouched), puzzle, true);
  });
  if (!isSolved) await tellAnswer(table, { url: clipUrl(entry, 'error'), make: clip('error') });
}

const play = (rules: Rules) => (match: Match) => {
  const puzzles = rules.deal(match.room.options.source.levels, rounds);
  return playRounds(match, {
    items: puzzles.map(({ entry, answer, whole }) => ({
      word: answer,
      whole,
      pinyinUrl: clipUrl(entry, 'pinyin'),
      definitionUrl: clipUrl(entry, 'definition'),
      sentenceUrl: clipUrl(entry, 'sentence'),
    })),
    play(table) {
      // Rounds start at 1: round 1 takes the puzzles at 0 and 1, and round 7 only the last one.
      const thisAndNext = puzzles.slice(table.round - 1, table.round + 1);
      const kinds = [rules.opening, 'definition', 'error'] as const;
      // The clips of the next puzzle are requested a round ahead, which leaves them the length of
      // this round to get ready.
      prepare(
        ...thisAndNext.flatMap(({ entry }) => kinds.map((kind) => () => characterSeconds(entry, kind))),
      );
      return playPuzzle(table, thisAndNext[0]!, rules);
    },
    timesBuzz: true,
    // Each game reports its solved words under its own key. An answer that earned points is a
    // right one.
    rank: (seat, table): Partial<RoomRankEntry> => ({
      [rules.points]: table.pointsOf(seat),
      list: table.answersOf(seat).map(({ round, text, points }) => ({
        round,
        answer: text,
        word: puzzles[round - 1]!.answer,
        whole: puzzles[round - 1]!.whole,
        ok_status: points > 0,
      })),
    }),
  });
};

/**
 * This only tells players the rule. Nothing here calculates these points, so a new rule needs more
 * than a new text.
 */
const scoring = '\n\n答对较多的选手得3分，另一位得1分；平局各得1分；都没有答对则不得分。';

const passing = '选错或超时，轮到对方选择。两位都没有答对，就听一听正确答案，再进入下一题。';

const buzzing = '3秒倒计时结束，抢答按钮亮起。谁先按下，谁就来回答！';

/**
 * The definition is both the opening and the second clip, so it is heard twice, and the question
 * does not play the pronunciation.
 */
export const sqpp: Game = {
  remark: `一个汉字只露出了偏旁，另一半藏在哪里？听释义，把它找出来！一场比赛共7个汉字。${scoring}`,
  steps: [
    '屏幕上有汉字的偏旁和八个部件。发音官朗读两遍释义。',
    buzzing,
    '点击正确的部件，再点击“提交”。每一步都要在5秒内完成，联机比赛为8秒。',
    passing,
  ],
  pictures: [
    ['speaker-high-volume', '日 _', '月 每 青'],
    ['stopwatch', '3 2 1', 'panda bell rabbit-face'],
    ['panda speech-balloon', '日 *月', 'check-mark-button'],
    ['panda cross-mark', 'right-arrow rabbit-face check-mark-button'],
  ],
  play: play({
    opening: 'definition',
    clock: 60,
    deal: (levels, count) => dealHalves('component', levels, count),
    points: 'sqpp_point',
  }),
};

/**
 * The half that `sqpp` shows is the one to find here. The pronunciation comes first because it
 * helps to tell apart characters such as 晴 and 清, which differ in tone.
 */
export const mlbs: Game = {
  remark: `青，加上日是晴，加上氵是清。听读音和释义，给汉字配上正确的偏旁！一场比赛共7个汉字。${scoring}`,
  steps: [
    '屏幕上有半个汉字和八个偏旁。发音官先读字音，再读释义。',
    buzzing,
    '点击正确的偏旁，再点击“提交”。每一步都要在5秒内完成，联机比赛为8秒。',
    passing,
  ],
  pictures: [
    ['speaker-high-volume', '_ 青', '日 氵 讠'],
    ['stopwatch', '3 2 1', 'panda bell rabbit-face'],
    ['panda speech-balloon', '*日 青', 'sun'],
    ['panda cross-mark', 'right-arrow rabbit-face check-mark-button'],
  ],
  play: play({
    opening: 'pinyin',
    clock: 60,
    deal: (levels, count) => dealHalves('radical', levels, count),
    points: 'mlbs_point',
  }),
};

/**
 * The picks are compared with the answer as text, so their order counts: for 公园, 公 and then 园 is
 * right, and the reverse is not.
 */
export const fktyz: Game = {
  remark: `公式还是攻势？读音一样，写法不同！听词语和释义，在读音相同或相近的字里，找出正确的两个字。一场比赛共7个词语。${scoring}`,
  steps: [
    '屏幕上有八个读音相近的汉字。发音官先读词语，再读释义。',
    buzzing,
    '按顺序点击两个字，再点击“提交”。每一步都要在5秒内完成，联机比赛为8秒。点错了，再点一次就能取消。',
    passing,
  ],
  pictures: [
    ['speaker-high-volume', '_ _', '工 公 园 元'],
    ['stopwatch', '3 2 1', 'panda bell rabbit-face'],
    ['panda speech-balloon', '*公 *园', 'deciduous-tree'],
    ['panda cross-mark', 'right-arrow rabbit-face check-mark-button'],
  ],
  play: play({ opening: 'pinyin', clock: 45, deal: dealWords, points: 'fktyz_point' }),
};
