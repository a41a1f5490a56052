import { passMark, type DrillKind } from '../../contract/records/training.ts';
import { Refusal } from '../http/handlers.ts';
import { note, wordBook } from '../notebook/notebook.ts';
import { shuffled } from '../random.ts';
import { keptMaps, newId } from '../store/index.ts';
import { isRight } from '../words/exercises.ts';
import { findWord, type Word } from '../words/index.ts';
import { questionFor, type Question } from './questions.ts';

/** One reading of a word: the address of the recording, the score, and the length. */
export interface Take {
  word: string;
  address: string;
  score: number;
  seconds: number;
}

/** One pass through some words. The pupil's whole progress in training is calculated from these records. */
export interface Play {
  id: number;
  kind: 'group' | 'test' | 'review';
  /** The id of the group, the id of the level for a final test, or the words of a review. */
  place: string;
  /** The words at that time, because the course can change. */
  words: string[];
  /** The number of the pupil's latest opening of this play. The play with the highest number is the current one. */
  handedOut: number;
  /** The time of the first reading or answer. Lists and reports leave out plays without one. */
  begun?: number;
  isDone: boolean;
  /** The time of the last answer. */
  ended?: number;
  takes: Take[];
  /** The questions after single readings. */
  drills: Question[];
  /** The questions for all words at the end. */
  list: Question[];
  /** Seconds spent on lists that were started again. */
  earlier?: number;
  /** The number of questions so far, from which their ids are made. */
  questions: number;
}

const plays = keptMaps<number, Play>('training plays');

/** The pupil's plays that have begun, the latest first. */
export const playsOf = (pupil: number) =>
  [...plays(pupil).values()].filter(({ begun }) => begun).sort((one, other) => other.id - one.id);

const keep = (pupil: number, play: Play) => void plays(pupil).set(play.id, play);

export function findPlay(pupil: number, id: unknown) {
  const play = plays(pupil).get(Number(id));
  if (!play) throw new Refusal('没有找到这次训练，请返回重试');
  return play;
}

/** The words whose question after the reading was answered. */
export const drilledIn = ({ words, drills }: Play) =>
  words.filter((word) => drills.some((question) => question.word === word && question.given));

/**
 * Continues a review of new words, which can take several sessions. Words that the pupil has learned meanwhile are
 * dropped, and new ones may be added. Returns false when the pupil has chosen other words, which need a new review.
 */
function resumeReview(pupil: number, review: Play, asked: string[]) {
  const drilled = drilledIn(review);
  const isNew = new Set(wordBook(pupil, 'training').flatMap((one) => (one.isMastered ? [] : one.word)));
  const left = review.words.filter((word) => asked.includes(word));
  if (left.length === 0 || review.words.some((word) => isNew.has(word) && !asked.includes(word)))
    return false;
  review.words = [...new Set([...drilled, ...left, ...asked])];
  return true;
}

/** Continues the play that the pupil has interrupted, or starts a new one. */
export function openPlay(pupil: number, kind: Play['kind'], place: string, words: readonly Word[]) {
  const all = [...plays(pupil).values()];
  const spellings = words.map(({ spelling }) => spelling);
  const play: Play = all.findLast(
    (one) =>
      !one.isDone &&
      one.kind === kind &&
      (one.place === place || (kind === 'review' && resumeReview(pupil, one, spellings))),
  ) ?? {
    id: newId('training plays'),
    kind,
    place,
    words: spellings,
    handedOut: 0,
    isDone: false,
    takes: [],
    drills: [],
    list: [],
    questions: 0,
  };
  if (!play.begun) play.words = spellings;
  play.handedOut = 1 + Math.max(0, ...all.map(({ handedOut }) => handedOut));
  keep(pupil, play);
  return play;
}

export const wordsIn = (play: Play) => play.words.flatMap((spelling) => findWord(spelling) ?? []);

export const isPassed = ({ score }: Take) => score >= passMark;

/** The current play in which the pupil reads this word. */
export function playWith(pupil: number, word: string) {
  const open = [...plays(pupil).values()].filter(
    (play) => play.kind !== 'test' && !play.isDone && play.words.includes(word),
  );
  return open.sort((one, other) => other.handedOut - one.handedOut)[0];
}

export function addTake(pupil: number, play: Play, take: Take) {
  play.takes.push(take);
  play.begun ??= Date.now();
  keep(pupil, play);
}

/**
 * Makes the question after a reading, or the list of questions at the end. An interrupted list starts again. Only a
 * review, which can be long, continues with the remaining words. A finished list has no more questions.
 */
export function ask(pupil: number, play: Play, words: readonly Word[], kinds: DrillKind[], isList: boolean) {
  if (play.isDone && isList) return [];
  if (play.isDone) throw new Refusal('这次训练已经完成，请返回重新进入');
  const given = play.list.filter((question) => question.given);
  const stays = isList && play.kind === 'review' ? given : [];
  const left = words.filter(({ spelling }) => !stays.some(({ word }) => word === spelling));
  const made = (isList ? shuffled(left) : left.slice(0, 1)).map((word) =>
    questionFor(word, kinds, `${play.id}-${++play.questions}`),
  );
  if (isList) {
    if (stays.length === 0) play.earlier = (play.earlier ?? 0) + secondsOf(given);
    play.list = [...stays, ...made];
  } else play.drills = [...play.drills.filter(({ given }) => given), ...made];
  keep(pupil, play);
  return made;
}

export const secondsOf = (questions: Question[]) =>
  questions.reduce((total, { given }) => total + (given?.seconds ?? 0), 0);

const longestAnswer = 60;

/** Ends a play when all questions of its list are answered. */
function end(play: Play) {
  if (play.isDone || play.list.length === 0 || play.list.some(({ given }) => !given)) return;
  Object.assign(play, { isDone: true, ended: Date.now() });
}

/** Judges an answer. An answer that is sent again after a lost response gets the first verdict. */
export function answer(pupil: number, id: string, text: string, seconds: number) {
  const play = findPlay(pupil, id.split('-')[0]);
  const question = [...play.drills, ...play.list].find((one) => one.id === id);
  if (!question) throw new Refusal('这道题已经失效，请返回重新开始');
  if (!question.given) {
    const right = text !== '' && isRight(question, text);
    const used = Math.round(Math.min(longestAnswer, Math.max(0, seconds || 0)));
    question.given = { answer: text.slice(0, 100), isRight: right, seconds: used };
    play.begun ??= Date.now();
    end(play); // the play is finished even if the connection breaks now
    keep(pupil, play);
    note(pupil, question.word, 'training', right);
  }
  return question.given.isRight;
}

/** Closes a play whose list is answered. Calling it again changes nothing. */
export function finish(pupil: number, play: Play) {
  end(play);
  if (!play.isDone) throw new Refusal('还有题目没有作答');
  keep(pupil, play);
}
