import type { SpokenKind, DubbingQuestion } from '../../contract/records/assessment.ts';
import { ratingOf } from '../library/libraries.ts';
import type { Wanted } from '../speech/judge.ts';
import { levels, words, type Topic } from '../words/index.ts';
import { topicNames } from '../words/names.ts';
import { numberOf } from '../words/record.ts';
import { dubbings } from './dubbings.ts';
import { lectures } from './lectures.ts';
import { scenePicture } from './pictures.ts';
import { scenes, type Subject } from './scenes.ts';

/** One question of a task, with the expected answer. */
interface Question {
  id: number;
  wanted: Wanted;
  /** Details for the report, if a task has several questions. */
  info?: DubbingQuestion;
}

export interface Task {
  /** Stored answers refer to this id. */
  id: number;
  /** The list does not offer this task, but it shows the task to pupils who have finished it. */
  isHidden?: boolean;
  title: string;
  /** The question in the report. */
  topic: string;
  /** The data for the task's page, without the pupil's answers. */
  record: object;
  questions: Question[];
}

/** The app expects one text and splits it at the commas. */
const joined = ({ keyWords }: Subject) => keyWords.join(', ');

const wantedOf = (subject: Subject): Wanted => ({
  coreType: 'en.prtl.exam',
  keyWords: joined(subject).split(','),
  refText: { lm: [{ text: subject.answer }] },
});

const narrations = scenes.map((scene): Task => {
  const { id, title, topic, answer } = scene;
  const record = { topic, pictureUrl: scenePicture(scene), keyword: joined(scene), note: answer };
  return { id, title, topic, record, questions: [{ id, wanted: wantedOf(scene) }] };
});

const talks = lectures.map((lecture): Task => {
  const { id, title, topic, answer } = lecture;
  const record = { topic, keyword: joined(lecture), answer };
  return { id, title, topic, record, questions: [{ id, wanted: wantedOf(lecture) }] };
});

const parts = dubbings.map(({ id, title, topic, questions }): Task => {
  const lines = questions.map((line, place) => {
    const { question, answer } = line;
    const info = { id: 10 * id + place, question, answer, keyword: joined(line) };
    return { id: info.id, wanted: wantedOf(line), info };
  });
  return { id, title, topic, record: { topic, questions: lines.map(({ info }) => info) }, questions: lines };
});

const wordsPerTask = 6;
const wordTasks = 30;

/** The most frequent words of a topic at one level. */
function wordsOf(topic: Topic, level: number) {
  const own = words.filter((word) => word.level === level && word.topic === topic);
  return own.toSorted((one, other) => one.rank - other.rank).slice(0, wordsPerTask);
}

const wordLists = levels.flatMap((level) =>
  (Object.keys(topicNames) as Topic[])
    .filter((topic) => topic !== 'grammar')
    .map((topic) => ({ name: `${level} ${topic}`, topic, own: wordsOf(topic, level) }))
    .filter(({ own }) => own.length > 0),
);
/** A shorter list stays hidden. It can become shorter after pupils have finished it, when a word is retired. */
const wholeLists = wordLists.filter(({ own }) => own.length === wordsPerTask);
/** The offered lists are spread over all levels, so that pupils of every school year find suitable words. */
const offered = new Set(
  Array.from(
    { length: wordTasks },
    (_, place) => wholeLists[Math.floor((place * wholeLists.length) / wordTasks)],
  ),
);

/**
 * The word lists of the first version, one line for each level. Answers are stored by their positions here, so this
 * table must never change.
 */
const firstLists = [
  'animals food body home people nature school travel time numbers actions describing feelings',
  'animals food body home people nature weather clothes school play travel city jobs time numbers art actions describing feelings',
  'animals food body home people nature clothes school play travel city jobs time numbers art science actions describing feelings',
  'animals food body home people nature clothes school play travel city jobs time numbers art science actions describing feelings',
  'animals food body home people nature weather clothes school play travel city jobs time numbers art science actions describing feelings',
  'body people nature school travel city jobs art science actions describing feelings',
  'animals food body home people nature weather clothes school play travel city jobs time numbers art science actions describing feelings',
  'animals food body home people nature clothes school play travel city jobs time numbers art science actions describing feelings',
].flatMap((topics, index) => topics.split(' ').map((topic) => `${index + 1} ${topic}`));

/** Lists that were added later have a number made from their name. */
const idOf = (name: string) => firstLists.indexOf(name) + 1 || numberOf(name);

const readings = wordLists.map((list): Task => {
  const { name, topic, own } = list;
  const questions = own.map(({ spelling }) => ({
    id: numberOf(spelling),
    wanted: { coreType: 'en.word.score', refText: spelling } as const,
  }));
  return {
    id: idOf(name),
    isHidden: !offered.has(list),
    title: `${topicNames[topic]} · ${ratingOf(own[0]!)}`,
    topic: topicNames[topic],
    record: { words: questions.map(({ id, wanted }) => ({ id, spell: wanted.refText })) },
    questions,
  };
});

/** All pupils get the same tasks. They are sorted from easy to hard. */
export const tasks: Record<SpokenKind, Task[]> = {
  stxs: narrations,
  scfy: readings,
  cjpy: parts,
  htsk: talks,
};
