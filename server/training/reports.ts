/*
 * Turns a pupil's plays into the records that the app shows after training: totals, scores, word
 * cards and lists of earlier plays. The group, level and review reports share the same building
 * blocks. They pick a play from the pupil's progress, then derive its score, its mastered words
 * and its card from the answers stored in it. Drills and the list of questions are separate parts
 * of a play: both count for time and mastery, but the score comes from the list alone. The module
 * keeps no state, so a report reflects the plays as they are when it is asked for.
 */
import {
  reviewNames,
  type FinalTestResult,
  type GroupRecord,
  type LevelResult,
  type LevelStageTotal,
  type PlayRecordCard,
  type PlayRecordWord,
  type ReviewRecord,
  type StudyTotals,
  type TrainingWord,
} from '../../contract/records/training.ts';
import { pupils } from '../accounts/accounts.ts';
import { momentOf } from '../dates.ts';
import { isMastered, masteredBy, tallies } from '../notebook/notebook.ts';
import type { Word } from '../words/index.ts';
import { pictureOf } from '../words/pictures.ts';
import { clips } from '../words/record.ts';
import type { LevelPlace } from './course.ts';
import { wordsIn, type Play } from './plays.ts';
import { progressOf } from './progress.ts';
import { answered } from './questions.ts';

/**
 * Takes whole seconds: 56 gives "56秒" and 125 gives "2分5秒". Exactly 60 gives "1分0秒".
 */
const duration = (seconds: number) =>
  seconds < 60 ? `${seconds}秒` : `${Math.floor(seconds / 60)}分${seconds % 60}秒`;

const sum = (numbers: number[]) => numbers.reduce((total, number) => total + number, 0);

/**
 * Questions without an answer are dropped. A skipped question stays, because its `given` exists
 * with an empty answer text.
 */
const answersOf = ({ drills, list }: Play) =>
  [...drills, ...list].flatMap(({ word, given }) => (given ? { word, ...given } : []));

/** A word as the training cards show it. */
export function trainingWord(word: Word): TrainingWord {
  // Renamed because `word` is already the parameter.
  const { word: word_audio, definition, sentence } = clips(word);
  const word_image = pictureOf(word);
  return {
    word: word.spelling,
    word_audio,
    en_phonetic: word.phonetics,
    chinese_meaning: word.chinese,
    part_of_speech: word.partOfSpeech,
    ...(word_image && { word_image }),
    english_meaning: word.definition,
    english_meaning_audio: definition,
    english_example: word.example,
    english_example_audio: sentence,
    chinese_example: word.exampleChinese,
  };
}

/** The result of a play's list of questions. */
function resultOf({ list }: Play): FinalTestResult {
  // The score divides by the whole list, so an open question lowers it like a wrong one: 6 right
  // of 8 give 75. Skips are taken out of `answer_count` but still add their seconds to the time.
  // An empty list scores 0 instead of dividing by zero.
  const given = list.flatMap((question) => question.given ?? []);
  const skipped = given.filter(({ answer }) => answer === '').length;
  return {
    score: list.length ? Math.round((100 * given.filter(({ isRight }) => isRight).length) / list.length) : 0,
    answer_count: given.length - skipped,
    skip_count: skipped,
    use_time: duration(sum(given.map(({ seconds }) => seconds))),
  };
}

/**
 * Groups the answers by word, since a word can be answered in a drill and again in the list. All
 * its tries in this play together decide whether it is mastered. Without a play, the three counts
 * are 0.
 */
function wordTotals(play: Play | undefined): LevelStageTotal {
  const answers = play ? answersOf(play) : [];
  const words = [...new Set(answers.map(({ word }) => word))];
  const mastered = words.filter((word) => {
    const own = answers.filter((answer) => answer.word === word);
    return isMastered({ tries: own.length, right: own.filter(({ isRight }) => isRight).length });
  });
  return {
    word_total: words.length,
    grasp_word_count: mastered.length,
    ungrasp_word_count: words.length - mastered.length,
  };
}

/**
 * The rank is the percentage of the other pupils who have mastered strictly fewer words, so a tie
 * does not raise it. With no other pupil it is 0.
 */
function studyTotals(pupil: number): StudyTotals {
  const { plays } = progressOf(pupil);
  const total = tallies(pupil, ['training']).size;
  const mastered = masteredBy(pupil);
  const others = pupils().filter(({ info }) => info.id !== pupil);
  const behind = others.filter(({ info }) => masteredBy(info.id) < mastered);
  const tested = plays.filter(({ kind, isDone }) => kind === 'test' && isDone);
  // Time spent is the `earlier` seconds of a play, if it has them, plus its recordings and
  // answers. Without `earlier`, the time of a list that was replaced by a new one would vanish
  // from the total.
  const seconds = plays.flatMap((play) => [
    play.earlier ?? 0,
    ...[...play.takes, ...answersOf(play)].map((one) => one.seconds),
  ]);
  return {
    rank_progress: others.length ? Math.round((100 * behind.length) / others.length) : 0,
    training_time: Math.round(sum(seconds)),
    grasp_word_count: mastered,
    ungrasp_word_count: total - mastered,
    word_total_count: total,
    done_levels_count: new Set(tested.map(({ place }) => place)).size,
    speak_times: sum(plays.map(({ takes }) => takes.length)),
  };
}

/**
 * The last recording and the last answered drill represent the word, while `times` counts all its
 * recordings in the play. A part that the pupil did not do is left out of the record instead of
 * being sent empty.
 */
function wordRecord({ takes, drills }: Play, word: Word): PlayRecordWord {
  const { word: spelling, en_phonetic, chinese_meaning, part_of_speech, word_audio } = trainingWord(word);
  const read = takes.filter((take) => take.word === spelling);
  const drill = drills.findLast((question) => question.word === spelling && question.given);
  return {
    word_info: { word: spelling, en_phonetic, chinese_meaning, part_of_speech, word_audio },
    ...(read.length > 0 && {
      follow_read: { word: spelling, follow_url: read.at(-1)!.address, times: read.length },
    }),
    ...(drill && { game_data: answered(drill) }),
  };
}

/**
 * A final test has no `follow_list`, and `test_game_list` is missing until a question of the list
 * is answered. Without a play, only the names remain.
 */
function cardOf(play: Play | undefined, name: string, en_name: string): PlayRecordCard {
  const list = play?.list.filter(({ given }) => given) ?? [];
  return {
    name,
    en_name,
    ...(play && play.kind !== 'test' && { follow_list: wordsIn(play).map((word) => wordRecord(play, word)) }),
    ...(list.length > 0 && { test_game_list: list.map(answered) }),
  };
}

/**
 * A play that has not ended shows when it began. Callers must pass plays that have at least one of
 * the two times, which is why `reviewRecord` checks `begun` first.
 */
const dates = (plays: Play[]) =>
  plays.map((play) => ({ id: play.id, date: momentOf(play.ended ?? play.begun!) }));

export const test = { name: '最终测验', enName: 'Final Test' };
export const titlesOf = ({ stage, level }: LevelPlace) => ({
  title: `${stage.name} ${level.name}`,
  en_title: `${stage.enName}, ${level.enName}`,
});

/** The groups of a level with their progress. The last one is the final test. */
export function groupList(pupil: number, place: LevelPlace) {
  // Progress is matched by position: one entry for each group in order, then one for the final
  // test. The test must therefore stay last in this list.
  const progress = progressOf(pupil).groupsOf(place);
  return [...place.level.groups, { id: 0, name: test.name }].map(({ id, name }, index) => ({
    id,
    name,
    progress: progress[index]!,
  }));
}

/**
 * The record of a group. Without a group id it is the first group, and "0" is the final test. Without a play id it
 * shows the latest play.
 */
export function groupRecord(pupil: number, place: LevelPlace, groupId: string, playId: string): GroupRecord {
  // An unknown group id falls back to the first group, and an unknown play id to the first play of
  // the list. `plays` may be empty; `play` is then undefined, which `wordTotals` and `cardOf`
  // accept. The final test result is that of the level, whichever group is shown.
  const { stage, level } = place;
  const { playsOfGroup, playsOfTest, testOf } = progressOf(pupil);
  const tests = playsOfTest(level.id);
  const isTest = groupId === '0';
  const group = level.groups.find(({ id }) => id === groupId) ?? level.groups[0]!;
  const plays = isTest ? tests : playsOfGroup(group);
  const play = plays.find(({ id }) => id === Number(playId)) ?? plays[0];
  const tested = testOf(level.id);
  const { name, enName } = isTest ? test : group;
  return {
    total_static_info: studyTotals(pupil),
    final_test_result: tested ? resultOf(tested) : null,
    level_stage_total: wordTotals(play),
    level_info: {
      ...titlesOf(place),
      title_info: {
        stage_name: stage.name,
        stage_en_name: stage.enName,
        level_name: level.name,
        level_en_name: level.enName,
      },
      groups: [
        ...level.groups.map((one) => ({
          id: one.id,
          name: one.name,
          has_track: playsOfGroup(one).length > 0,
        })),
        { id: 0, name: test.name, has_track: tests.length > 0 },
      ].map((one, index) => ({ ...one, group_number: index + 1 })),
    },
    play_record_list: dates(plays),
    play_record_card: cardOf(play, name, enName),
  };
}

/**
 * An id of 0 means that the stage has no level before or after this one.
 */
export function levelResult(pupil: number, place: LevelPlace): LevelResult {
  const { stage, index, level } = place;
  const tested = progressOf(pupil).testOf(level.id);
  return {
    total_static_info: studyTotals(pupil),
    final_test_result: tested ? resultOf(tested) : null,
    level_stage_total: wordTotals(tested),
    level_info: {
      ...titlesOf(place),
      groups: groupList(pupil, place),
      pre_level_id: stage.levels[index - 1]?.id ?? 0,
      next_level_id: stage.levels[index + 1]?.id ?? 0,
    },
  };
}

/**
 * A review is its own test, so score, totals and card all come from the one play. Its list of
 * plays is empty until the play has begun.
 */
export function reviewRecord(play: Play): ReviewRecord {
  const { title, en_title } = reviewNames;
  return {
    final_test_result: resultOf(play),
    level_stage_total: wordTotals(play),
    level_info: reviewNames,
    play_record_list: play.begun ? dates([play]) : [],
    play_record_card: cardOf(play, title, en_title),
  };
}

/** The score of a finished final test, which its star shows. */
export const scoreOf = (play: Play) => resultOf(play).score;
