/*
 * Answers the app's training requests by joining the course, the pupil's plays and the reports
 * into the replies the app expects. A pupil first opens a play through getGroupDetail,
 * createFinalTest or create_words_review. Later requests find that play by its play_id, by a
 * question id or by the word being read. Readings and answers are stored in the play, and
 * play_done closes it once its list is answered. No progress is kept here: locks and scores are
 * worked out from the plays on each request, and a Refusal ends a request that doesn't fit them.
 */
import type { Stage as StageRecord } from '../../contract/records/training.ts';
import { Refusal, type Area } from '../http/handlers.ts';
import { withoutHost } from '../http/hosts.ts';
import { findWord } from '../words/index.ts';
import { pictureOf } from '../words/pictures.ts';
import { recordOf, wordBy } from '../words/record.ts';
import { groups, levels, products, stages, wordsOf, type Stage } from './course.ts';
import { answer, ask, drilledIn, findPlay, finish, isPassed, openPlay, wordsIn, type Play } from './plays.ts';
import { progressOf } from './progress.ts';
import { asked, chosenKinds, kindsOfQuestion, type Question } from './questions.ts';
import { latestReadings, read } from './readings.ts';
import {
  groupList,
  groupRecord,
  levelResult,
  reviewRecord,
  scoreOf,
  test,
  titlesOf,
  trainingWord,
} from './reports.ts';

const picture = (name: string) => `/cdn/tavr/app/training/${name}.svg`;

const colours: Record<Stage['type'], string> = {
  small: '#ff9a4d, #ffc845',
  middle: '#2fa8e0, #57d0c9',
  high: '#7a6ff0, #c77dff',
};

/**
 * Turns an unknown id into a Refusal, so callers can use the result without a check of their own.
 */
function find<Item>(items: ReadonlyMap<string, Item>, id: string): Item {
  const item = items.get(id);
  if (!item) throw new Refusal('没有找到这部分课程，请返回重试');
  return item;
}

/**
 * The words come from the play and not from the course, so an interrupted play keeps its words
 * when the course changes. The app can resume after done_words.
 */
const detail = (play: Play) => ({
  word_list: wordsIn(play).map(trainingWord),
  play_id: play.id,
  done_words: drilledIn(play),
});
/**
 * Sends questions through asked, which leaves out the answer. The word is sure to be found,
 * because ask has just made each question from a word of the bank.
 */
const game = (questions: Question[]) => ({
  game_list: questions.map((question) => asked(question, findWord(question.word)!)),
});

/**
 * Gives titles to plays of a group. The place of a test is a level id and that of a review is a
 * list of spellings, so neither is found among the groups and no names are added.
 */
function groupNames({ place: id }: Play) {
  const place = groups.get(id);
  if (!place) return {};
  const { name, enName } = place.group;
  return { ...titlesOf(place), group_name: `${name}课后习题`, group_en_name: `${enName} Exercises` };
}

/** Refuses groups that are still locked for the pupil. */
function checkGroup(pupil: number, id: string) {
  const place = groups.get(id);
  if (!place) return; // the group no longer exists, but its play may be finished
  // groupsOf lists the groups in the order of the level and puts the final test last, so the
  // position of the group is also the position of its state.
  const index = place.level.groups.indexOf(place.group);
  if (progressOf(pupil).groupsOf(place)[index] === '-1') throw new Refusal('该组词被锁定！');
}

/** Accepts a reading only when the pupil's own take of this word has passed. The score in the request is ignored. */
function checkReading(
  pupil: number,
  { play_id, word, follow_url }: Record<'play_id' | 'word' | 'follow_url', string>,
) {
  // Stored addresses have no host, because word_test removes it before read stores the take. It
  // must be removed here too, or no take would match.
  const takes = findPlay(pupil, play_id).takes.filter(
    (take) => take.word === word && take.address === withoutHost(follow_url),
  );
  if (!takes.some(isPassed)) throw new Refusal('这次跟读没有通过，请再读一次');
  return null;
}

export const trainingArea: Area = {
  users: {
    get_card_list: () => ({
      list: [...products.keys(), 'halvex'].map((flag, index) => ({
        id: index + 1,
        cover: picture(`card-${flag}`),
        product_flag: flag,
      })),
    }),
    getStageList: ({ product_flag }) =>
      find(products, product_flag).map(({ id, type, name, enName }): StageRecord => ({
        id,
        type,
        name,
        en_name: enName,
        color: colours[type],
        logo: picture(`logo-${type}`),
      })),
    getCourseJurisdiction: () => ({ url: '/h5/#/halvex' }),

    getLevelList({ stage_id }, { info }) {
      const stage = find(stages, stage_id);
      // Calculated once for the whole list, since progressOf reads and sorts all the pupil's
      // plays.
      const { isLit, playsOfGroup, playsOfTest, testOf } = progressOf(info.id);
      return {
        level_list: stage.levels.map((level, index) => {
          // The score comes from a finished test, while has_track below also counts plays that
          // have begun but are not finished.
          const tested = testOf(level.id);
          return {
            id: level.id,
            level_name: level.name,
            en_name: level.enName,
            score: tested ? scoreOf(tested) : '',
            is_lighted: isLit({ stage, index, level }),
            has_track:
              playsOfTest(level.id).length > 0 || level.groups.some((one) => playsOfGroup(one).length > 0),
          };
        }),
        stage_name: stage.name,
        stage_en_name: stage.enName,
        dict_code: stage.id,
      };
    },
    levelDictWords({ level_stage_id }) {
      const { name, enName, levels: list } = find(stages, level_stage_id);
      return {
        name,
        en_name: enName,
        levels: list.map((level) => ({ level_id: level.id, name: level.name, en_name: level.enName })),
      };
    },
    levelWords: ({ level_id }) => ({
      levels: [
        {
          groups: find(levels, level_id).level.groups.map((group) => ({
            group_id: group.id,
            name: group.name,
            words: group.words.map(({ spelling }) => spelling),
          })),
        },
      ],
    }),
    get_word_info_by_id({ word }) {
      const found = wordBy(word);
      if (!found) throw new Refusal('没有找到这个单词');
      return { ...recordOf(found), word_image: pictureOf(found) };
    },

    getLevelDetailList({ level_id }, { info }) {
      const place = find(levels, level_id);
      return {
        ...titlesOf(place),
        word_count: wordsOf(place.level).length,
        groups: groupList(info.id, place),
      };
    },
    getGroupDetail({ group_id }, { info }) {
      if (group_id !== '0') {
        const { group } = find(groups, group_id);
        return detail(openPlay(info.id, 'group', group.id, group.words));
      }
      // "0" is the final test, but the request names no level. Pupils come from the result of their latest test, so
      // this returns the words of that test.
      const tested = progressOf(info.id).plays.find(({ kind }) => kind === 'test');
      // The plays are sorted with the latest first, so this test may be finished or still in
      // progress. A pupil without one gets an empty list.
      return tested ? detail(tested) : { word_list: [], play_id: 0, done_words: [] };
    },
    get_available_game_types: () => ({ game_types: kindsOfQuestion }),
    create_words_review({ words }, { info }) {
      const found = [
        ...new Set(
          String(words ?? '')
            .split(',')
            .flatMap((text) => wordBy(text) ?? []),
        ),
      ];
      // The joined spellings, such as "cat,dog", identify the review. The same choice continues an
      // unfinished review, and for another choice openPlay decides whether an earlier one can take
      // in these words.
      const place = found.map(({ spelling }) => spelling).join();
      const play = openPlay(info.id, 'review', place, found);
      return { ...detail(play), logo: picture('logo-review') };
    },

    word_test: async ({ word, audio_data }, user) => ({
      score: await read(user, word, withoutHost(audio_data)),
    }),
    submit_word_read: (reading, { info }) => checkReading(info.id, reading),
    readReview: (reading, { info }) => checkReading(info.id, reading),

    createGameByWords({ play_id, words, exec_type, game_keys }, { info }) {
      const play = findPlay(info.id, play_id);
      if (play.kind === 'group') checkGroup(info.id, play.place);
      const isList = exec_type === '2';
      // With exec_type "2" every word of the play gets a question. Otherwise just the word named
      // in the request is kept, for the question after its reading.
      const wanted = wordsIn(play).filter(({ spelling }) => isList || spelling === words);
      // This must come before ask, which would replace the stored list even when there are no
      // words.
      if (wanted.length === 0) throw new Refusal('这个单词不在本次训练中');
      return { ...groupNames(play), ...game(ask(info.id, play, wanted, chosenKinds(game_keys), isList)) };
    },
    createFinalTest({ level_id, game_keys }, { info }) {
      const place = find(levels, level_id);
      // The last state is that of the final test. With two of three groups done the states are
      // "2", "2", "1", "-1", so the test is refused. A finished test has "2" and can be taken
      // again.
      if (progressOf(info.id).groupsOf(place).at(-1) === '-1') throw new Refusal('请先完成本关的所有单词组');
      const play = openPlay(info.id, 'test', place.level.id, wordsOf(place.level));
      return {
        ...titlesOf(place),
        group_name: test.name,
        group_en_name: test.enName,
        ...game(ask(info.id, play, wordsIn(play), chosenKinds(game_keys), true)),
        play_id: play.id,
      };
    },
    // The question id starts with the id of its play, so "12-3" leads to play 12 without a
    // play_id. A time that is not a number counts as 0 seconds.
    submitGameAnswer: ({ game_id, answer: text, use_time }, { info }) => ({
      is_correct: answer(info.id, game_id, text, Number(use_time)),
    }),
    // The last answer has already ended the play, so this confirms it, and it refuses while a
    // question of the list is open.
    play_done({ play_id }, { info }) {
      finish(info.id, findPlay(info.id, play_id));
      return null;
    },

    get_play_record_detail: ({ level_id, group_id, play_id }, { info }) =>
      groupRecord(info.id, find(levels, level_id), group_id, play_id),
    get_final_test_result: ({ level_id }, { info }) => levelResult(info.id, find(levels, level_id)),
    get_review_play_record: ({ play_id }, { info }) => reviewRecord(findPlay(info.id, play_id)),
  },
  panel: { name: 'readings', title: 'Words read aloud', lines: latestReadings },
};
