import type { Ladder, LadderEntry, LadderPeriod, LadderQuery } from '../../contract/records/plan.ts';
import type { UserInfo } from '../../contract/records/user.ts';
import { accountById } from '../accounts/accounts.ts';
import { hasDemoAccounts, shutAccounts } from '../accounts/demo.ts';
import { dateOf, momentOf, partsOf } from '../dates.ts';
import type { AsText } from '../http/query.ts';
import { findWord } from '../words/index.ts';
import { pictureOf } from '../words/pictures.ts';
import { boardsOf, datesIn, periodFor, type Period } from './boards.ts';
import { standingIn, standingOf, standingsIn, type Deed, type Standing } from './standings.ts';

/** The measures by the ids that the app sends. */
const measures: Record<string, keyof Standing> = { 4: 'punches', 0: 'mastered', 2: 'days' };

/**
 * Thirty simulated classmates, the most diligent first, so that the ladder is not empty for a single demo pupil. Only
 * servers with demo accounts show them.
 */
const classmates =
  '苏晓晴 方子涵 程一鸣 叶知秋 罗思远 邓雨萱 傅天宇 曾梓萌 彭嘉怡 潘俊杰 董若溪 袁浩轩 于婉清 蒋明哲 蔡依诺 余承泽 杜雨桐 戴子墨 夏沐晨 钟灵儿 汪睿渊 田欣妍 任嘉懿 姜宇航 范诗琪 姚星辰 石可馨 廖俊熙 金语嫣 陆知行'.split(
    ' ',
  );
const places = ['北京市', '北京市', '上海市', '广东省深圳市', '浙江省杭州市', '四川省成都市'];
const schools = ['向阳小学', '实验小学', '育才小学', '外国语小学', '春晖小学', '实验小学'];
const faces = 'panda rabbit fox tiger cat dog monkey bear pig chicken duck frog'.split(' ');
const years = ['一', '二', '三', '四', '五', '六'];

/** A pseudo-random number from 0 to 1 that depends only on the seeds. */
function chance(...seeds: number[]) {
  let mixed = 0x9e3779b9;
  for (const seed of seeds) mixed = Math.imul(mixed ^ seed, 0x85ebca6b) ^ (mixed >>> 13);
  return ((mixed ^ (mixed >>> 16)) >>> 0) / 2 ** 32;
}

/** The punches of a simulated classmate in a period. A punch of today appears at the hour of learning. */
function classmateDeeds(place: number, period: Period): Deed[] {
  const [today, time] = momentOf(Date.now()).split(' ') as [string, string];
  const zeal = 0.95 - (0.75 * place) / classmates.length;
  return [...datesIn({ ...period, to: period.to < today ? period.to : today })].flatMap((date) => {
    const seed = partsOf(date).reduce((all, part) => all * 100 + part, place);
    const hour = 15 + 6 * chance(seed, 1);
    if (chance(seed, 2) > zeal || (date === today && parseInt(time) < hour)) return [];
    const punches = chance(seed, 3) < zeal / 4 ? 2 : 1;
    return { date, punches, mastered: Math.round(punches * 10 * (0.5 + zeal * 0.5 * chance(seed, 4))) };
  });
}

const gradeNames = '一 二 三 四 五 六 七 八 九 高一 高二 高三'.split(' ');

const entryOf = ({
  photo,
  username,
  province,
  city,
  grade,
  school_name,
}: UserInfo): Omit<LadderEntry, 'param'> => ({
  userPicUrl: photo,
  username,
  provinceNameAndCityName: province === city ? city : province + city,
  gradeName: gradeNames[Number(grade) - 1] ?? '',
  schoolName: school_name,
});

const classmateEntry = (place: number): Omit<LadderEntry, 'param'> => {
  const face = findWord(faces[place % faces.length]!);
  return {
    userPicUrl: (face && pictureOf(face)) ?? '',
    username: classmates[place]!,
    provinceNameAndCityName: places[place % places.length]!,
    gradeName: years[(place * 5) % years.length]!,
    schoolName: schools[place % schools.length]!,
  };
};

export const periodsOf = (pupil: number, kind: string): LadderPeriod[] =>
  boardsOf(kind).map(({ from, to, ...period }) => ({
    ...period,
    isOnLadders: standingIn(pupil, { from, to }).punches ? 'true' : 'false',
    isEnd: to < dateOf(Date.now()) ? 1 : 0,
  }));

const shown = 100;

/** The ladder entry for an id. Ids below 0 belong to simulated classmates. */
const entryFor = (id: number) => {
  const info = accountById(id)?.info;
  return info ? entryOf(info) : classmateEntry(-1 - id);
};

export function ladder(user: UserInfo, asked: AsText<LadderQuery>): Ladder {
  const period = periodFor(asked);
  const measure = measures[asked.orderType] ?? 'punches';
  const board = standingsIn(period);
  const own = entryOf(user);
  const shut = shutAccounts(); // these can have demo plans from an earlier start
  function isPupil(id: number) {
    const account = accountById(id);
    return account !== undefined && !shut.includes(account);
  }
  const isLocal = ({ id }: { id: number }) =>
    entryFor(id).provinceNameAndCityName === own.provinceNameAndCityName;
  // A ladder can have 20,000 pupils, so full entries are made only for those that are shown.
  const ranked = [
    ...[...board].filter(([id]) => isPupil(id)).map(([id, standing]) => ({ id, param: standing[measure] })),
    ...(hasDemoAccounts() ? classmates : []).map((_, place) => ({
      id: -1 - place,
      param: standingOf(classmateDeeds(place, period))[measure],
    })),
  ]
    .filter((one) => one.param > 0 && (asked.districtId !== '1' || isLocal(one)))
    .toSorted(
      // Among equals, the pupil who asks comes first.
      (one, other) => other.param - one.param || Number(other.id === user.id) - Number(one.id === user.id),
    );
  return {
    laddersName: '/cdn/tavr/app/plan/season.svg',
    rankingList: ranked.slice(0, shown).map(({ id, param }) => ({ ...entryFor(id), param })),
    userRankData: {
      ...own,
      param: board.get(user.id)?.[measure] ?? 0,
      rank: ranked.findIndex(({ id }) => id === user.id) + 1 || -1,
    },
  };
}
