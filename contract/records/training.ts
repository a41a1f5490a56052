import type { Numeric } from './room.ts';
import type { Flag } from './user.ts';

// A product has stages, a stage has levels, and a level has groups of words and a final test at its end.

/** "small" is primary school, "middle" is junior school, and "high" is high school. */
export type StageType = 'small' | 'middle' | 'high';

export interface ProductCard {
  id: Numeric;
  cover: string;
  /** "halvex" opens the course poster. All other products unfold their stages. */
  product_flag: string;
}

export interface Stage {
  id: Numeric;
  type: StageType;
  name: string;
  en_name: string;
  /** One or two CSS colours, joined by a comma. */
  color?: string;
  /** The picture at the top of the stage's pages, or empty. */
  logo: string;
}

/** One level of a stage, which the map shows as a star. */
export interface Level {
  id: Numeric;
  level_name: string;
  en_name: string;
  /** The score of the latest final test; empty before the first one. */
  score: Numeric;
  /** The pupil may enter the level. */
  is_lighted: boolean;
  /** The track sheet has records of this level. */
  has_track: boolean;
}

export interface LevelList {
  level_list: Level[];
  stage_name: string;
  stage_en_name: string;
  dict_code: string;
}

/** "1" is the current group, "2" a finished one, "-1" a locked one. */
export type GroupProgress = '1' | '2' | '-1';

export interface LevelGroup {
  /** 0 for the final test of the level. All other ids are unique across levels. */
  id: Numeric;
  name: string;
  progress: GroupProgress;
}

export interface LevelDetail {
  title: string;
  en_title: string;
  word_count: number;
  groups: LevelGroup[];
}

export interface TrainingWord {
  word: string;
  word_audio: string;
  en_phonetic: string;
  chinese_meaning: string;
  part_of_speech: string;
  word_image?: string;
  english_meaning: string;
  english_meaning_audio: string;
  english_example: string;
  english_example_audio: string;
  chinese_example: string;
  /** A list of `ExampleSentence` as JSON text, in place of the plain example. */
  context?: string;
}

export interface ExampleSentence {
  sentence: string;
  oss_image: string;
}

export interface GroupDetail {
  word_list: TrainingWord[];
  play_id: Numeric;
  /** The words that the pupil has already read and drilled in an interrupted training. */
  done_words: string[];
}

/** The least score, of 100, with which a reading passes. */
export const passMark = 60;

/** The titles of a review of new words. */
export const reviewNames = { title: '生词复习', en_title: 'New Word Review' } as const;

/** The levels of a stage. */
export interface StageLevels {
  name: string;
  en_name: string;
  levels: { level_id: Numeric; name: string; en_name: string }[];
}

export interface LevelWords {
  levels: { groups: { group_id: Numeric; name: string; words: string[] }[] }[];
}

/** The kinds of question. The first two offer words to choose from, the others are typed. */
export type DrillKind =
  'chinese_to_word' | 'sentence_to_word' | 'fill_word' | 'spelling_word' | 'audio_spelling_word';

export interface GameTypeOption {
  type: DrillKind;
  title: string;
  entitle: string;
  imgsrc: string;
}

export interface DrillOption {
  /** The label, such as "A". */
  option: string;
  value: string;
}

interface Question {
  game_type: DrillKind;
  game_name: string;
  game_en_name: string;
  /** A text of one or two lines, with "_" for missing letters; or the clip's address for an "audio_spelling_word". */
  question: string;
  options?: DrillOption[];
}

/** A list of questions, with their place in the course. */
export interface DrillList {
  game_list: DrillQuestion[];
  title?: string;
  en_title?: string;
  group_name?: string;
  group_en_name?: string;
}

export interface DrillQuestion extends Question {
  game_id: Numeric;
  word_info: Pick<TrainingWord, 'chinese_meaning' | 'english_meaning_audio' | 'english_example_audio'>;
}

/** 1, "1" and true mean a right answer. */
export type Verdict = Flag | '0' | '1' | boolean;

export interface DrillAnswerRecord extends Question {
  user_answer: string;
  is_correct: Verdict;
  is_skip: boolean;
  /** The right answer, in the same form as the pupil's answer. */
  answer: string;
  /** Seconds. */
  use_time: number;
}

export interface PlayRecordWord {
  word_info: Pick<TrainingWord, 'word' | 'en_phonetic' | 'chinese_meaning' | 'part_of_speech' | 'word_audio'>;
  /** The pupil's latest take, and the number of readings. The address is empty when the pupil skipped the reading. */
  follow_read?: { word: string; follow_url: string; times: number };
  /** The drill after the reading. */
  game_data?: DrillAnswerRecord;
}

/** The record of one play. `follow_list` is missing for a final test, `test_game_list` before the list drill. */
export interface PlayRecordCard {
  name: string;
  en_name: string;
  follow_list?: PlayRecordWord[];
  test_game_list?: DrillAnswerRecord[];
}

export interface PlayDateEntry {
  id: Numeric;
  date: string;
}

export interface FinalTestResult {
  score: number;
  answer_count: number;
  skip_count: number;
  /** A text for display, such as "3分20秒". */
  use_time: string;
}

/** The numbers of words in a play. */
export interface LevelStageTotal {
  word_total: number;
  grasp_word_count: number;
  ungrasp_word_count: number;
}

/** The pupil's totals over all trainings. */
export interface StudyTotals {
  /** The share of other pupils who have mastered fewer words, in per cent. */
  rank_progress: number;
  /** Seconds. */
  training_time: number;
  grasp_word_count: number;
  ungrasp_word_count: number;
  word_total_count: number;
  done_levels_count: number;
  speak_times: number;
}

/** The record of one group of a level. Group 0 is the final test. */
export interface GroupRecord {
  total_static_info: StudyTotals;
  /** Null before the first final test. */
  final_test_result: FinalTestResult | null;
  level_stage_total: LevelStageTotal;
  level_info: {
    title: string;
    en_title: string;
    title_info: { stage_name: string; stage_en_name: string; level_name: string; level_en_name: string };
    /** In order; `group_number` counts from 1. */
    groups: { id: Numeric; name: string; group_number: number; has_track: boolean }[];
  };
  /** The latest play first. The card shows this one unless the request names another. */
  play_record_list: PlayDateEntry[];
  play_record_card: PlayRecordCard;
}

export interface LevelResult {
  total_static_info: StudyTotals;
  /** Null before the first final test. */
  final_test_result: FinalTestResult | null;
  level_stage_total: LevelStageTotal;
  /** The ids of the neighbouring levels are 0 where there is none. */
  level_info: {
    title: string;
    en_title: string;
    groups: LevelGroup[];
    pre_level_id: Numeric;
    next_level_id: Numeric;
  };
}

/** The result of a review. */
export interface ReviewRecord {
  final_test_result: FinalTestResult;
  level_stage_total: LevelStageTotal;
  level_info: { title: string; en_title: string };
  play_record_list: PlayDateEntry[];
  play_record_card: PlayRecordCard;
}

/** A reading that has passed, as the page reports it. */
export interface WordReading {
  word: string;
  audio_url: string;
  follow_url: string;
  score: number;
  play_id: Numeric;
}
