import type {
  DrillKind,
  DrillOption,
  DrillQuestion,
  GameTypeOption,
} from '../../contract/records/training.ts';
import { oneOf } from '../random.ts';
import { optionsFor, withBlanks } from '../words/exercises.ts';
import type { Word } from '../words/index.ts';
import { clips } from '../words/record.ts';

/** A question as the server stores it, with the answer, which the app must not get. */
export interface Question {
  id: string;
  word: string;
  kind: DrillKind;
  question: string;
  options?: DrillOption[];
  answer: string;
  /** The pupil's answer. Its text is empty when the pupil skipped the question. */
  given?: { answer: string; isRight: boolean; seconds: number };
}

const names: Record<DrillKind, [title: string, entitle: string]> = {
  chinese_to_word: ['看中文选单词', 'Chinese to Word'],
  sentence_to_word: ['选词填空', 'Complete the Sentence'],
  fill_word: ['补全单词', 'Fill in the Letters'],
  spelling_word: ['看中文拼单词', 'Spell the Word'],
  audio_spelling_word: ['听音拼单词', 'Listen and Spell'],
};
const kinds = Object.keys(names) as DrillKind[];

export const kindsOfQuestion: GameTypeOption[] = kinds.map((type) => ({
  type,
  title: names[type][0],
  entitle: names[type][1],
  imgsrc: `/cdn/tavr/app/training/${type}.svg`,
}));

/** The known kinds in a list joined by commas; all kinds when there is none. */
export function chosenKinds(keys: string) {
  const chosen = kinds.filter((kind) => keys.split(',').includes(kind));
  return chosen.length > 0 ? chosen : kinds;
}

const ask: Record<DrillKind, (word: Word) => Pick<Question, 'question' | 'options'> & { answer?: string }> = {
  chinese_to_word: (word) => ({ question: word.chinese, options: optionsFor(word) }),
  // Several words can fit the gap, so the question includes the Chinese sentence.
  sentence_to_word: (word) => ({
    question: `${word.example.replace(new RegExp(`\\b${word.spelling}\\b`), '____')}\n${word.exampleChinese}`,
    options: optionsFor(word),
  }),
  fill_word: ({ spelling }) => withBlanks(spelling),
  spelling_word: ({ chinese }) => ({ question: chinese }),
  audio_spelling_word: (word) => ({ question: clips(word).word }),
};

export function questionFor(word: Word, of: DrillKind[], id: string): Question {
  const fitting = of.filter((kind) => word.byEar || kind !== 'audio_spelling_word');
  const kind = fitting.length > 0 ? oneOf(fitting) : 'spelling_word';
  return { id, word: word.spelling, kind, answer: word.spelling, ...ask[kind](word) };
}

const shown = ({ kind, question, options }: Question) => ({
  game_type: kind,
  game_name: names[kind][0],
  game_en_name: names[kind][1],
  question,
  ...(options && { options }),
});

/** A question as the app gets it, without the answer. */
export const asked = (question: Question, word: Word): DrillQuestion => ({
  ...shown(question),
  game_id: question.id,
  word_info: {
    chinese_meaning: word.chinese,
    english_meaning_audio: clips(word).definition,
    english_example_audio: clips(word).sentence,
  },
});

/** An answered question for the reports. */
export function answered(question: Question) {
  const { answer, isRight: wasRight, seconds } = question.given!;
  return {
    ...shown(question),
    user_answer: answer,
    is_correct: Number(wasRight) as 0 | 1,
    is_skip: answer === '',
    answer: question.answer,
    use_time: seconds,
  };
}
