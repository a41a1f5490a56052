import type { PlanDayWords, TestOutcome } from '../../contract/records/plan.ts';
import { Refusal } from '../http/handlers.ts';
import { findWord } from '../words/index.ts';
import { recordOf } from '../words/record.ts';
import { judge } from './answers.ts';
import { cardsOf } from './badges.ts';
import { dailyWords, drawWords, fromBook } from './book.ts';
import { dateOf } from '../dates.ts';
import { isPartOfOthers, punchesOf, wordsPunchedOn } from './efforts.ts';
import { outcomeOf } from './outcome.ts';
import { dayOf, dayRecords, findDay, isInTime, plans, type DayRecord, type Plan } from './plans.ts';
import { addEffort, noteAnswers } from './standings.ts';

const noCard = '补卡券数量不足。';
/** The code for refusals that stay the same when the pupil tries again. The app shows them in a popup. */
const forGood = 239;

/** Asks a pupil who has missed the previous day and has a card whether he wants to make it up. Asks once a day. */
function askToMakeUp(pupil: number, plan: Plan, number: number, at: number) {
  const today = dateOf(at);
  if (number === 1 || plan.askedOn === today || cardsOf(pupil) < 1) return;
  const before = dayOf(pupil, plan, number - 1, at);
  if (before.state !== 2) return;
  plans(pupil).set(plan.id, { ...plan, askedOn: today });
  throw new Refusal('', 242, { zinPlanId: before.id });
}

function newDay(pupil: number, { words, perDay }: Plan, number: number): Omit<DayRecord, 'startedAt'> {
  const own = words.slice((number - 1) * perDay, number * perDay);
  const more = drawWords(pupil, dailyWords.get(pupil) ?? 0, {}, ({ spelling }) => !own.includes(spelling));
  return { words: own, fromBook: more.map(({ spelling }) => spelling) };
}

const wordsOf = ({ words, fromBook: more }: DayRecord) => [
  ...words.flatMap((spelling) => findWord(spelling) ?? []).map(recordOf),
  ...more.flatMap((spelling) => findWord(spelling) ?? []).map(fromBook),
];

/** Starts a day, or returns the answers of a day that was punched. */
export function openDay(pupil: number, id: unknown, at = Date.now()): PlanDayWords {
  const today = dateOf(at);
  const { plan, number, day } = findDay(pupil, id, at);
  const kept = dayRecords(pupil).get(day.id);
  if (kept?.answers)
    return { words: wordsOf(kept), zinPlanId: plan.id, record: JSON.stringify(kept.answers) };

  if (day.planDate > today) throw new Refusal('还没到这一天哦，要循序渐进！', forGood);
  if (day.planDate === today) askToMakeUp(pupil, plan, number, at);
  else if (!isInTime(day.planDate, kept, at) && cardsOf(pupil) < 1) throw new Refusal(noCard, forGood);
  const started = kept ?? { ...newDay(pupil, plan, number), startedAt: at };
  dayRecords(pupil).set(day.id, started);
  return { words: wordsOf(started), zinPlanId: plan.id };
}

/** Closes a day with the answers of its test. A request that is repeated because its response was lost counts once. */
export function punch(
  pupil: number,
  { id, record, replacement }: Record<'id' | 'record' | 'replacement', unknown>,
  at = Date.now(),
) {
  const { plan, day } = findDay(pupil, id, at);
  const kept = dayRecords(pupil).get(day.id);
  if (!kept) throw new Refusal('请先打开当天的单词');
  const answers = judge(wordsOf(kept), record);
  if (kept.answers) {
    if (JSON.stringify(kept.answers) === JSON.stringify(answers)) return;
    throw new Refusal('这一天已经在别的设备上打过卡了，这次的答案不再计入。', forGood);
  }
  const isMadeUp = !isInTime(day.planDate, kept, at);
  if (isMadeUp && !replacement) throw new Refusal('这一天已经过去，请用补卡券补打卡', forGood);
  if (isMadeUp && cardsOf(pupil) < 1) throw new Refusal(noCard, forGood);

  const right = answers.filter(({ isCorrect }) => isCorrect === 0).length;
  const punched = wordsPunchedOn(pupil, dateOf(at));
  const fresh = answers.filter(({ wordId }) => !punched.has(String(wordId)));
  dayRecords(pupil).set(day.id, { ...kept, answers, isMadeUp });
  const mastered = noteAnswers(
    pupil,
    `plan ${plan.id}`,
    answers.map(({ wordId, isCorrect }) => [String(wordId), isCorrect === 0]),
  );
  addEffort(pupil, {
    at,
    right,
    wrong: answers.length - right,
    mastered,
    day: {
      id: day.id,
      plan: plan.name,
      date: day.planDate,
      isMadeUp,
      words: answers.map(({ wordId }) => String(wordId)),
      counted: fresh.filter(({ isCorrect }) => isCorrect === 0).length,
      isRepeat: fresh.length === 0,
      isPart: isPartOfOthers(
        pupil,
        day.planDate,
        answers.map(({ wordId }) => String(wordId)),
      ),
    },
  });
}

export function punchResult(pupil: number, id: unknown): TestOutcome {
  const effort = punchesOf(pupil).find(({ day }) => day.id === id);
  const answers = dayRecords(pupil).get(String(id))?.answers;
  if (!effort || !answers) throw new Refusal('这一天还没有打卡');
  const spellings = (isCorrect: 0 | 1) =>
    answers.filter((answer) => answer.isCorrect === isCorrect).map(({ spell }) => spell);
  return { ...outcomeOf(pupil, effort, spellings(0)), errorWord: spellings(1) };
}
