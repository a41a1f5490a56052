import type { Numeric } from './room.ts';
import type { Flag } from './user.ts';

// Products hold stages, stages hold levels, levels hold groups of words and end with a final test.

/** "small" is primary school, "middle" junior school, anything else high school. */
export type StageType = 'small' | 'middle' | 'high';

export interface ProductCard {
  id: Numeric;
  cover: string;
  /** "halvex" opens the course poster; all others unfold their stages. */
  product_flag: string;
}

export interface Stage {
  id: Numeric;
  type: StageType;
  name: string;
  en_name: string;
  /** One or two CSS colours with a comma between. */
  color?: string;
  /** The picture at the top of all pages of the stage; may be empty. */
  logo: string;
}

/** One star of a stage. */
export interface Level {
  id: Numeric;
  level_name: string;
  en_name: string;
  /** Of the latest final test; empty before the first one. */
  score: Numeric;
  /** The pupil may enter the level. */
  is_lighted: boolean;
  /** There is something to see on the track sheet. */
  has_track: boolean;
}

export interface LevelList {
  level_list: Level[];
  stage_name: string;
  stage_en_name: string;
  dict_code: string;
}

/** "1" the group in hand, "2" done, "-1" locked. */
export type GroupProgress = '1' | '2' | '-1';

export interface LevelGroup {
  /** 0 is the final test of the level; all other ids are unique across levels. */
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
  /** Those that the pupil has read and drilled before, when he left halfway. */
  done_words: string[];
}

/** What a word read aloud must score, of 100, to be read well. */
export const passMark = 60;

/** What a review of new words is called, wherever it shows. */
export const reviewNames = { title: '生词复习', en_title: 'New Word Review' } as const;

/** The levels of a stage with their names, and the words of one of them. */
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
  /** A text, perhaps of two lines; "_" for each missing letter of a "fill_word"; the clip of an "audio_spelling_word". */
  question: string;
  options?: DrillOption[];
}

/** Questions, and where in the course they stand. */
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

/** 1, "1" and true are right. */
export type Verdict = Flag | '0' | '1' | boolean;

export interface DrillAnswerRecord extends Question {
  user_answer: string;
  is_correct: Verdict;
  is_skip: boolean;
  /** The right answer, in the form in which the pupil gives his. */
  answer: string;
  /** Seconds. */
  use_time: number;
}

export interface PlayRecordWord {
  word_info: Pick<TrainingWord, 'word' | 'en_phonetic' | 'chinese_meaning' | 'part_of_speech' | 'word_audio'>;
  /** The pupil's latest take, and how often he has read the word; without an address he skipped the reading. */
  follow_read?: { word: string; follow_url: string; times: number };
  /** The drill after the reading. */
  game_data?: DrillAnswerRecord;
}

/** What happened in one play: `follow_list` is missing for a final test, `test_game_list` before the list drill. */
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
  /** As it is shown: "3分20秒". */
  use_time: string;
}

/** The words of a play. */
export interface LevelStageTotal {
  word_total: number;
  grasp_word_count: number;
  ungrasp_word_count: number;
}

/** All that the pupil has done in training. */
export interface StudyTotals {
  /** Per cent of the pupils whom he outperforms. */
  rank_progress: number;
  /** Seconds. */
  training_time: number;
  grasp_word_count: number;
  ungrasp_word_count: number;
  word_total_count: number;
  done_levels_count: number;
  speak_times: number;
}

/** The record of one group of a level; group 0 is the final test. */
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
  /** Latest first. Without a named play the card shows the first of them. */
  play_record_list: PlayDateEntry[];
  play_record_card: PlayRecordCard;
}

export interface LevelResult {
  total_static_info: StudyTotals;
  /** Null before the first final test. */
  final_test_result: FinalTestResult | null;
  level_stage_total: LevelStageTotal;
  /** 0 where there is no neighbour. */
  level_info: {
    title: string;
    en_title: string;
    groups: LevelGroup[];
    pre_level_id: Numeric;
    next_level_id: Numeric;
  };
}

/** What a review comes to. */
export interface ReviewRecord {
  final_test_result: FinalTestResult;
  level_stage_total: LevelStageTotal;
  level_info: { title: string; en_title: string };
  play_record_list: PlayDateEntry[];
  play_record_card: PlayRecordCard;
}

/** A passed reading, as the page reports it. */
export interface WordReading {
  word: string;
  audio_url: string;
  follow_url: string;
  score: number;
  play_id: Numeric;
}
