import type { Numeric } from './room.ts';
import type { Flag } from './user.ts';

// The vocabulary course: a library has stages, a stage has units, a unit has levels, and a level about five words.

/** How far a pupil has come in a stage, a unit, a level or a task. */
export type StudyStatus =
  | 'completed'
  | 'ready_for_test'
  | 'in_progress'
  /** Open, and the pupil has not begun: the value for units in the map. */
  | 'ready'
  /** The same for stages in the list of stages. */
  | 'not_started'
  | 'locked';

export interface StudyProgress {
  status: StudyStatus;
}

/** Sent by many pages: the pupil's own id, which the server takes from the token anyway. */
export interface Learner {
  user_id?: number;
}
export interface TaskOfLearner extends Learner {
  assignment_id?: Numeric;
}

/** The word whose training the pupil finished last, and its place. Some servers use other names for the ids. */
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
  /** The number of libraries. Empty categories are not shown. */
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
  /** The latest one within this course. */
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
  /** `id` and `unit_id` are equal. */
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
  /** Levels have no test of their own. The attempt shows the results of the latest training of the level's words. */
  quiz?: { latest_attempt_id: Numeric; assessment_id?: number };
}

/** Whether the pupil has trained a word. "learned" means that he knows it. */
export type WordStatus = 'learned' | 'in_progress' | 'not_learned';

/** A word in the list of a unit or level. Some servers use other names for its id. */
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
  /** The word part itself, such as a suffix. */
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

/** A word in the card's list of the unit's words. */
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
  /** One entry for each sound, enclosed in slashes. */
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
    /** The question as text: a word, or its Chinese meaning. Missing when the question is only heard. */
    stem?: string;
    /** The options with their keys, or the pieces of a word. */
    options?: { key: string; value: string }[];
    extra: {
      audio_url?: string;
      definition_audio_url?: string;
      sentence_audio_url?: string;
      part_of_speech_audio_url?: string;
      /** The answer row, where "_" is a missing letter; or the number of letters. */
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
  /** The key of an option, or the letters that the pupil has typed. */
  user_answer: string;
  duration_seconds: number;
}
export interface AnswerVerdict {
  /** 1 is right. */
  is_correct: Flag;
  /** 1 after the last question. */
  is_finished: Flag;
  /** The right answer after a mistake in a training. Tests show right answers only in their results. */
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
  /** Empty for the test of a stage. */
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
  /** 100 for a right answer, 0 for a wrong one. */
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
  /** A date, a space and a time. */
  submitted_at: string;
  stage_name: string;
  unit_name: string;
  group_name: string;
}

/** A task that a teacher has given to a pupil. */
export interface TaskDetail {
  id: number;
  name: string;
  desc: string;
  total_unit: number;
  finished_unit: number;
  /** In per cent, like all rates of a task. */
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
