import type { AssessmentKind, TestTypeInfo } from '@contract/records/assessment.ts';
import { gradeData } from '@/core/util/index.ts';

/** The differences between the hubs. */
interface Hub {
  title: string;
  /** The titles of the tests, three for each page: one above two. */
  tiles: string[][];
  /** The test whose tile shows whether it is in closed or open beta. */
  tagged: string;
  /** On iPhones and iPads the hub explains how to use a hardware keyboard. */
  hasKeyboardHelp?: boolean;
}

/** The titles by which the hubs find the tests in the server's list, in the order of the first hub. */
const titles: Record<AssessmentKind, string> = {
  cjpy: '场景配音',
  htsk: '话题思考',
  scfy: '识词发音',
  stxs: '识图叙事',
  wzyd: '文章阅读',
  yyxz: '英语写作',
};
const { cjpy, htsk, scfy, stxs, wzyd, yyxz } = titles;

const reading = {
  tiles: [
    [cjpy, wzyd, yyxz],
    [stxs, htsk, 'rado'],
  ],
  tagged: 'rado',
  hasKeyboardHelp: true,
};

export const hubs = {
  assessment: {
    title: 'Zin学霸',
    tiles: Object.values(titles).flatMap((_, place, all) =>
      place % 3 === 0 ? [all.slice(place, place + 3)] : [],
    ),
    tagged: scfy,
  },
  readingList: { title: 'Zin达人', ...reading },
  reading: { title: 'Zin阅读', ...reading },
} satisfies Record<string, Hub>;

/** The query for the page of a test; undefined for an unknown school year. */
export function detailQuery({ id, title, alias, content }: TestTypeInfo, grade: string) {
  const year = gradeData().find(({ dictLabel }) => dictLabel === grade);
  if (!year) return undefined;
  const grade_id = `80${year.dictCode.padStart(2, '0')}`;
  return { grade_id, type_id: id, type: title, grade, alias, en: content, flag: alias };
}
