import type { Ladder, LadderEntry, LadderPeriod, LadderQuery } from '../../contract/records/plan.ts';
import type { UserInfo } from '../../contract/records/user.ts';
import { accountById } from '../accounts/accounts.ts';
import { Refusal } from '../http/handlers.ts';
import type { AsText } from '../http/query.ts';
import { findWord } from '../words/index.ts';
import { pictureOf } from '../words/pictures.ts';
import { addDays, dateOf, momentOf, noonOf, partsOf, weekdayOf } from '../dates.ts';
import { effortsOf, everybody } from './efforts.ts';

interface Period {
  from: string;
  /** The last day. */
  to: string;
}

/** What somebody has done on one day. */
interface DayTotal {
  date: string;
  punches: number;
  mastered: number;
}

const sum = (numbers: number[]) => numbers.reduce((total, one) => total + one, 0);

/** By the ids that the app sends. */
const measures: Record<string, (days: DayTotal[]) => number> = {
  4: (days) => sum(days.map(({ punches }) => punches)),
  0: (days) => Math.max(0, sum(days.map(({ mastered }) => mastered))),
  2: (days) => new Set(days.flatMap(({ date, punches }) => (punches ? date : []))).size,
};

/** Thirty classmates, the keenest first. They punch by themselves, so that a lone pupil has company. */
const classmates =
  '苏晓晴 方子涵 程一鸣 叶知秋 罗思远 邓雨萱 傅天宇 曾梓萌 彭嘉怡 潘俊杰 董若溪 袁浩轩 于婉清 蒋明哲 蔡依诺 余承泽 杜雨桐 戴子墨 夏沐晨 钟灵儿 汪睿渊 田欣妍 任嘉懿 姜宇航 范诗琪 姚星辰 石可馨 廖俊熙 金语嫣 陆知行'.split(
    ' ',
  );
const places = ['北京市', '北京市', '上海市', '广东省深圳市', '浙江省杭州市', '四川省成都市'];
const schools = ['向阳小学', '实验小学', '育才小学', '外国语小学', '春晖小学', '实验小学'];
const faces = 'panda rabbit fox tiger cat dog monkey bear pig chicken duck frog'.split(' ');
const years = ['一', '二', '三', '四', '五', '六'];

/** A number from 0 up to 1 that is the same whenever the same is asked for. */
function chance(...seeds: number[]) {
  let mixed = 0x9e3779b9;
  for (const seed of seeds) mixed = Math.imul(mixed ^ seed, 0x85ebca6b) ^ (mixed >>> 13);
  return ((mixed ^ (mixed >>> 16)) >>> 0) / 2 ** 32;
}

function* datesIn({ from, to }: Period) {
  for (let date = from; date <= to; date = addDays(date, 1)) yield date;
}

/** What a classmate has done. Today counts from the hour at which he learns. */
function classmateDays(place: number, period: Period): DayTotal[] {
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

const pupilDays = (pupil: number, { from, to }: Period): DayTotal[] =>
  effortsOf(pupil)
    .map(({ at, day, mastered = 0 }) => ({ date: day?.date ?? dateOf(at), punches: day ? 1 : 0, mastered }))
    .filter(({ date }) => date >= from && date <= to);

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

const classmateEntry = (name: string, place: number): Omit<LadderEntry, 'param'> => {
  const face = findWord(faces[place % faces.length]!);
  return {
    userPicUrl: (face && pictureOf(face)) ?? '',
    username: name,
    provinceNameAndCityName: places[place % places.length]!,
    gradeName: years[(place * 5) % years.length]!,
    schoolName: schools[place % schools.length]!,
  };
};

/** A season is half a school year: from September or from March. */
function season(): Period {
  const [year, month] = partsOf(dateOf(Date.now()));
  if (month >= 9) return { from: `${year}-09-01`, to: addDays(`${year + 1}-03-01`, -1) };
  if (month < 3) return { from: `${year - 1}-09-01`, to: addDays(`${year}-03-01`, -1) };
  return { from: `${year}-03-01`, to: `${year}-08-31` };
}

type Board = Omit<LadderPeriod, 'isOnLadders' | 'isEnd'> & Period;

/** The months of the season so far. */
function months(): Board[] {
  const begun = [...datesIn({ from: season().from, to: dateOf(Date.now()) })].filter((date) =>
    date.endsWith('-01'),
  );
  return begun.map((from) => {
    const [year, month] = partsOf(from);
    return { id: from.slice(0, 7), year, month, from, to: dateOf(Date.UTC(year, month, 0)) };
  });
}

const shortDate = (date: string) => partsOf(date).slice(1).join('.');

/** The weeks of the season so far, from Monday to Sunday. A week belongs to the year of its Thursday. */
function weeks(): Board[] {
  const isMonday = (date: string) => weekdayOf(date) === 1;
  const begun = [...datesIn({ from: addDays(season().from, -6), to: dateOf(Date.now()) })].filter(isMonday);
  return begun.map((from) => {
    const thursday = addDays(from, 3);
    const [year] = partsOf(thursday);
    const dayOfYear = Math.round((noonOf(thursday) - noonOf(`${year}-01-01`)) / (24 * 3600_000));
    const to = addDays(from, 6);
    const timeTag = `${shortDate(from)}-${shortDate(to)}`;
    return { id: from, year, week: 1 + Math.floor(dayOfYear / 7), timeTag, from, to };
  });
}

const boardsOf = (kind: string) => (kind === '1' ? months() : weeks()).toReversed();

export const periodsOf = (pupil: number, kind: string): LadderPeriod[] =>
  boardsOf(kind).map(({ from, to, ...period }) => ({
    ...period,
    isOnLadders: pupilDays(pupil, { from, to }).some(({ punches }) => punches) ? 'true' : 'false',
    isEnd: to < dateOf(Date.now()) ? 1 : 0,
  }));

function periodFor({ laddersType, zinPlanLaddersManageId: id }: AsText<LadderQuery>): Period {
  if (laddersType === '2') return season();
  const boards = boardsOf(laddersType);
  const board = id ? boards.find((one) => one.id === id) : boards[0];
  if (!board) throw new Refusal('没有找到这一期榜单');
  return board;
}

const shown = 100;

export function ladder(user: UserInfo, asked: AsText<LadderQuery>): Ladder {
  const period = periodFor(asked);
  const measure = measures[asked.orderType] ?? measures[4]!;
  const entry = (info: UserInfo): LadderEntry => ({
    ...entryOf(info),
    param: measure(pupilDays(info.id, period)),
  });
  const own = entry(user);
  const others = everybody().filter((id) => id !== user.id);
  const everyone = [
    own,
    ...others.flatMap((id) => accountById(id)?.info ?? []).map(entry),
    ...classmates.map((name, place) => ({
      ...classmateEntry(name, place),
      param: measure(classmateDays(place, period)),
    })),
  ];
  const region = asked.districtId === '1' && own.provinceNameAndCityName;
  const ranked = everyone
    .filter((one) => one.param > 0 && (!region || one.provinceNameAndCityName === region))
    .toSorted((one, other) => other.param - one.param);
  return {
    laddersName: '/cdn/tavr/app/plan/season.svg',
    rankingList: ranked.slice(0, shown),
    userRankData: { ...own, rank: ranked.indexOf(own) + 1 || -1 },
  };
}
