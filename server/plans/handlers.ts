import { array, boolean, fallback, optional, picklist, string } from 'valibot';
import { dateOf } from '../dates.ts';
import type { Panel } from '../desk/panel.ts';
import { numeric, read, text } from '../http/body.ts';
import { Refusal, type Area } from '../http/handlers.ts';
import { pageOf, readJson } from '../http/query.ts';
import {
  categories,
  findLibrary,
  morvLibraries,
  officialLibraries,
  type Library,
} from '../library/libraries.ts';
import { takeOut } from '../notebook/notebook.ts';
import { keptRecord } from '../store/index.ts';
import { wordBy } from '../words/record.ts';
import { badgesOf, cardsOf } from './badges.ts';
import { bookPage, dailyWords, drawWords, fromBook, trainingMastery } from './book.ts';
import { openDay, punch, punchResult } from './days.ts';
import { addFavourite, favouritesOf, removeFavourite } from './favourites.ts';
import { ladder, periodsOf } from './ladder.ts';
import {
  countWords,
  createPlan,
  daysOf,
  deletePlan,
  finishedDays,
  findPlan,
  planInfo,
  planList,
} from './plans.ts';
import { invitationRows, pointsOf, pointsRows, pointsToday } from './points.ts';
import { review } from './reviews.ts';

/** Switches of the desk, the server's admin page, for testing how the app handles these states. */
const rules = keptRecord('plan rules', { hasNoWords: false, hasNoCalendar: false });

const panel: Panel = {
  name: 'plans',
  title: 'Study plans',
  controls: {
    no_words: {
      label: 'Days and reviews have no words yet (code 239)',
      isOn: () => rules.hasNoWords,
      turn: (on) => (rules.hasNoWords = on),
    },
    no_calendar: {
      label: 'The calendar is not ready (code 5001)',
      isOn: () => rules.hasNoCalendar,
      turn: (on) => (rules.hasNoCalendar = on),
    },
  },
};

function checkWords() {
  if (rules.hasNoWords) throw new Refusal('单词正在准备中，请稍后再来。', 239);
}

const asPlanLibrary = ({ id, name, enName }: Library) => ({
  productName: name,
  productEngName: enName,
  flag: id,
});

function remove(pupil: number, id: unknown) {
  const word = wordBy(id);
  if (!word) throw new Refusal('没有找到这个单词');
  takeOut(pupil, word.spelling);
  return null;
}

const idOf = (asked: { word_id?: unknown } | { wordId?: unknown }) =>
  'word_id' in asked ? asked.word_id : 'wordId' in asked ? asked.wordId : undefined;

const planRequest = {
  thesaurusId: text,
  name: text,
  needClockWordCount: numeric,
  imgUrl: text,
  wordSort: fallback(picklist(['asc', 'desc', 'no']), 'asc'),
  rating: fallback(array(string()), []),
  kernel: fallback(optional(boolean()), undefined),
};

export const planArea: Area = {
  users: {
    findAllZinPlanWordList: () => ({
      orlent: officialLibraries.map(asPlanLibrary),
      morv: morvLibraries.map(asPlanLibrary),
    }),
    findAllOtherZinPlanWordList: () =>
      categories.map(({ name, enName, badge, libraries }) => ({
        label: { dictLabel: name, dictName: badge },
        dictName: enName,
        value: libraries.map((one) => ({ id: one.id, name: one.name, flag: one.id })),
      })),
    getQuavRatingListByFlag: ({ code }) => findLibrary(code)?.ratings ?? [],
    wordCount: ({ code, rating }) => countWords(code, readJson(rating)),
    createZinplan: (asked, { info }) => ({ id: createPlan(info.id, read(asked, planRequest)).id }),

    zinPlanList: (_, { info }) => planList(info.id),
    zinPlanInfo: ({ id }, { info }) => ({
      ...planInfo(info.id, findPlan(info.id, id)),
      today: dateOf(Date.now()),
    }),
    deleteZinPlan({ id }, { info }) {
      deletePlan(info.id, Number(id));
      return null;
    },

    /** The calendar sends no page number and gets all days. */
    zinplanLogs({ id, year, month, page, limit }, { info }) {
      if (rules.hasNoCalendar) throw new Refusal('打卡日历正在生成，请稍后再试。', 5001);
      const plan = findPlan(info.id, id);
      const days = page ? finishedDays(info.id, plan).toReversed() : daysOf(info.id, plan);
      const asked = days.filter(
        (day) => (!year || day.year === Number(year)) && (!month || day.month === Number(month)),
      );
      return page ? pageOf(asked, { page, limit }) : asked;
    },
    getZinPlanLogInfo({ id }, { info }) {
      checkWords();
      return openDay(info.id, id);
    },
    punchClockSubmit(sent, { info }) {
      punch(info.id, sent);
      return null;
    },
    getPnchClockLog: ({ id }, { info }) => punchResult(info.id, id),

    getErrorZinPlanWordList: ({ master, productFlag, planId, word, ...page }, { info }) =>
      bookPage(
        info.id,
        { library: productFlag, place: planId, isMastered: master === '1', text: word },
        page,
      ),
    delErrWOrdBySpell: ({ id }, { info }) => remove(info.id, id),
    openErrorSwitch({ errorWordSwitch, errorWordNum }, { info }) {
      const count = Math.min(50, Math.max(5, Number(errorWordNum) || 5));
      dailyWords.set(info.id, errorWordSwitch ? 0 : count);
      return null;
    },
    getReviewErrWord({ num, productFlag, planId }, { info }) {
      checkWords();
      const count = Math.min(200, Number(num) || 5);
      return drawWords(info.id, count, { library: productFlag, place: planId }).map(fromBook);
    },
    reviewErrWord: ({ successWordIds, errorWordIds, testId }, { info }) =>
      review(info.id, successWordIds, errorWordIds, testId),

    get_train_word_list({ master, keyword, page, page_size }, { info }) {
      const isMastered = master === '2' ? undefined : master === '1';
      return {
        ...bookPage(info.id, { place: 'training', isMastered, text: keyword }, { page, page_size }),
        count_info: trainingMastery(info.id),
      };
    },
    delete_user_word: ({ word }, { info }) => remove(info.id, word),
    ajax_review_word_submit: ({ correct_words, error_words, testId }, { info }) =>
      review(info.id, correct_words, error_words, testId),

    favoriteList({ collectType, master, word, page, limit }, { info }) {
      const all = favouritesOf(info.id, collectType, word, master === '0');
      return { list: pageOf(all, { page, limit }), total: all.length };
    },
    favoriteWord(asked, { info }) {
      if (!addFavourite(info.id, idOf(asked))) throw new Refusal('没有找到这个单词');
      return null;
    },
    unFavoriteWord(asked, { info }) {
      removeFavourite(info.id, 'word', idOf(asked));
      return null;
    },
    unFavoriteItem({ collect_id, collectType }, { info }) {
      removeFavourite(info.id, collectType, collect_id);
      return null;
    },

    checkExpire: (_, { info }) => ({
      integral: pointsOf(info.id),
      cardNumber: cardsOf(info.id),
      errorWordSwitch: !dailyWords.get(info.id),
    }),
    getZinPlanUserBadgeList: (_, { info }) => badgesOf(info.id),
    getZinPlanBadgeSeries: ({ badgeType }, { info }) =>
      badgesOf(info.id).filter((badge) => badge.badgeType === badgeType),
    getZinPlanPointsRecordList: (asked, { info }) => ({
      points: pointsOf(info.id),
      toDayGetPoints: pointsToday(info.id),
      pointsRecord: pageOf(pointsRows(info.id), asked),
    }),
    getInvitedList: (asked, { info }) => ({ inviteInfo: pageOf(invitationRows(info.id), asked) }),

    getZinPlanLaddersList: (asked, { info }) => ladder(info, asked),
    getZinPlanLaddersManageList: ({ laddersType }, { info }) => periodsOf(info.id, laddersType),
  },
  panel,
};
