import type { Numeric } from './room.ts';
import type { Flag } from './user.ts';

// The vocabulary course: a library has stages, a stage has units, a unit has levels, and a level about five words.

/** How far a pupil has come in a stage, a unit, a level or a task. */
export type StudyStatus =
  | 'completed'
  | 'ready_for_test'
  | 'in_progress'
  /** Open and untouched: so the map says it of units … */
  | 'ready'
  /** … and the list of stages of stages. */
  | 'not_started'
  | 'locked';

export interface StudyProgress {
  status: StudyStatus;
}

/** Sent along by many pages: the pupil himself, whom the token names anyway, and the task he follows; 0 is none. */
export interface Learner {
  user_id?: number;
}
export interface TaskOfLearner extends Learner {
  assignment_id?: Numeric;
}

/** Where the pupil has last finished the training of a word. Some servers name its places in another way. */
export interface LastStudy {
  thesaurusId?: number;
  stageId?: number;
  unitId?: number;
  category_name: string;
  thesaurus_type_name: string;
  thesaurus_id: number;
  thesaurus_name: string;
  stage_id: number;
  stage_name: string;
  unit_id: number;
  unit_name: string;
  word_id: number;
  word: string;
}

export interface ThesaurusCategory {
  category_code: string;
  category_name: string;
  description?: string;
  image_url?: string;
  /** Libraries in it; a category without any is not shown. */
  thesaurus_count: number;
  sort_no: number;
  progress: WordCount;
}
export interface WordCount {
  learned_word_count: number;
  total_word_count: number;
}
export interface ThesaurusGroup {
  thesaurus_type_code: string;
  thesaurus_type_name: string;
  description?: string;
  image_url?: string;
  progress?: WordCount;
}
export interface ThesaurusOption {
  thesaurus_id: number;
  thesaurus_name: string;
}

/** A library's whole course with the pupil's progress. */
export interface CourseTree {
  thesaurus_id: number;
  thesaurus_type_name: string;
  thesaurus_name: string;
  /** The last one of this course. */
  last_study: LastStudy | null;
  stages: StudyStage[];
}
export interface StudyStage {
  stage_id: number;
  stage_name: string;
  stage_title: string;
  description: string;
  cover_image?: string;
  progress: StudyProgress &
    WordCount & {
      progress_percent: number;
      unmastered_word_count: number;
    };
  units: StudyUnit[];
  stage_test?: { assessment_id: number; assessment_name: string };
}
export interface StudyUnit {
  /** Both are the same. */
  id: number;
  unit_id: number;
  unit_name: string;
  description: string;
  /** The picture of one of its words. */
  cover_image?: string;
  progress: StudyProgress;
}

export interface UnitDetail {
  level_count: number;
  word_count: number;
  levels: StudyLevel[];
  /** The test of the whole unit. */
  quiz?: { assessment_id: number };
}
export interface StudyLevel {
  id: number;
  level_no: number;
  level_name: string;
  word_count: number;
  progress: StudyProgress & { trained_word_count: number; training_word_count: number };
  /** Levels have no test of their own: the attempt is what the latest training of its words has shown. */
  quiz?: { latest_attempt_id: Numeric; assessment_id?: number };
}

/** Whether the pupil has trained a word: "learned" once he knows it. */
export type WordStatus = 'learned' | 'in_progress' | 'not_learned';

/** A word in the list of a unit or level. Some servers name its id in other ways. */
export interface ListedWord {
  wordId?: Numeric;
  word_id?: Numeric;
  id?: Numeric;
  word: string;
  phonetic: string;
  chinese_definition: string;
  wordAudioUrl: string;
  isFavorite: boolean;
  learningStatus: WordStatus;
}
export interface UnitWordCards {
  wordCards: ListedWord[];
  total: number;
  count: number;
}
export interface LevelWordCards {
  wordCards: ListedWord[];
  word_count: number;
  total: number;
  unit_id: number;
  level_no: number;
}

export type RelationKind =
  'root' | 'suffix' | 'prefix' | 'synonym' | 'antonym' | 'abstract_noun' | 'derivative';

/** Related words of one kind. */
export interface Relation {
  type: RelationKind;
  label?: string;
  name?: string;
  /** The suffix itself. */
  value?: string;
  items?: RelatedWord[];
}
export interface RelatedWord {
  wordId?: Numeric;
  word?: string;
  word_text?: string;
  partOfSpeech?: string;
  meaning?: string;
  definition?: string;
  chineseMeaning?: string;
  chinese_meaning?: string;
  wordAudioUrl?: string;
  word_audio_url?: string;
  audio?: string;
  wordAudio?: string;
}

export type Phrase = string | { en?: string; phrase?: string; zh?: string; translation?: string };

/** A word of the unit, as the card lists them. */
export interface UnitWord {
  word?: string;
  word_text?: string;
  spell?: string;
  word_id?: Numeric;
  wordId?: Numeric;
  id?: Numeric;
  part_of_speech?: string;
  partOfSpeech?: string;
  chinese_definition?: string;
  chinese_meaning?: string;
  chineseMeaning?: string;
  definition?: string;
  learningStatus?: WordStatus;
}

export interface WordCardDetail {
  wordId: Numeric;
  word: string;
  phonetic: string;
  /** One entry for each sound, between slashes. */
  phoneticSymbols?: string[];
  partOfSpeech: string;
  chineseMeaning: string;
  thesaurus_type_name?: string;
  thesaurus_name?: string;
  stage_name?: string;
  unit_name?: string;
  isFavorite: boolean;
  wordAudioUrl: string;
  partOfSpeechAudioUrl: string;
  definition: string;
  definitionChinese: string;
  definitionAudioUrl: string;
  sentence: string;
  sentenceChinese: string;
  sentenceAudioUrl: string;
  meaningImages?: string[];
  phrases?: Phrase[];
  extensions?: Relation[];
  unitWords?: UnitWord[];
}

export interface SelfAssessment extends TaskOfLearner {
  unit_id: Numeric;
  items: { word_id: number; recognition_status: 'known' | 'unknown' | 'unsure' }[];
}

export type CardQuestionKind =
  | 'en_to_cn'
  | 'cn_to_en'
  | 'listen_select'
  | 'scramble_spell'
  | 'syllable_spell'
  | 'spell_fill'
  | 'listen_spell';

export interface CardQuestion {
  question_id: number;
  question_type: CardQuestionKind;
  payload: {
    category?: 'meaning' | 'listening' | 'spelling';
    /** What is asked, where it can be read: a word, or its Chinese meaning. */
    stem?: string;
    /** Texts to choose from by their keys, or the pieces of a word. */
    options?: { key: string; value: string }[];
    extra: {
      audio_url?: string;
      definition_audio_url?: string;
      sentence_audio_url?: string;
      part_of_speech_audio_url?: string;
      /** The answer row: "_" is a letter to be found, or a number tells how many there are. */
      mask?: string | number | string[];
    };
  };
}

export interface QuestionSeries {
  session_id: number;
  questions: CardQuestion[];
}

export interface SeriesAnswer extends Learner {
  session_id: Numeric;
  question_id: Numeric;
  /** The key of an option, or the letters that the pupil has found. */
  user_answer: string;
  duration_seconds: number;
}
export interface AnswerVerdict {
  /** 1 is right. */
  is_correct: Flag;
  /** 1 when nothing more is asked. */
  is_finished: Flag;
  /** What would have been right, after a mistake in a training. Tests tell it in their results. */
  standard_answer?: string;
}

export interface AssessmentResult {
  /** From 0 to 100. */
  grade: number;
  word_count: number;
  total_count: number;
  correct_count: number;
  wrong_count: number;
  thesaurus_id: number;
  thesaurus_type_name: string;
  thesaurus_name: string;
  stage_name: string;
  /** Empty after the test of a stage. */
  unit_name: string;
  answers: AssessmentAnswer[];
}
export interface AssessmentAnswer {
  word_id: number;
  word: string;
  question_id: number;
  question_type: CardQuestionKind;
  stem: string;
  definition: string;
  definitionChinese: string;
  sentence: string;
  sentenceChinese: string;
  /** What the answer was worth, of 100 for all. */
  score: number;
  is_correct: Flag;
  user_answer: string;
  standard_answer: string;
  duration_seconds: number;
  audio: Record<'definitionAudioUrl' | 'sentenceAudioUrl' | 'wordAudioUrl' | 'partOfSpeechAudioUrl', string>;
}

/** A test in the pupil's history. */
export interface AssessmentRecord {
  attempt_id: number;
  /** Date, blank, time. */
  submitted_at: string;
  stage_name: string;
  unit_name: string;
  group_name: string;
}

/** What a teacher has asked a pupil to learn. */
export interface TaskDetail {
  id: number;
  name: string;
  desc: string;
  total_unit: number;
  finished_unit: number;
  /** Per cent, like all rates here. */
  overall_progress: number;
  units: TaskUnit[];
}
export interface TaskUnit {
  id: number;
  name: string;
  progress?: StudyProgress & {
    completion_rate: number;
    learned_word_count: number;
    wrong_word_count: number;
    correct_rate: number;
  };
}

export interface SchoolBook {
  thesaurus_id: number;
  name: string;
  cover_image: string;
  word_count: number;
  scope_type: string;
}

/** A library in the lexicon index. */
export interface LexiconProduct {
  productId: number;
  productName: string;
  subImgUrl?: string;
  imgUrl?: string;
  dictLabel?: string;
  name?: string;
}
