import type { TestTypeInfo } from '@contract/records/assessment.ts';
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

const reading = {
  tiles: [
    ['场景配音', '文章阅读', '英语写作'],
    ['识图叙事', '话题思考', 'rado'],
  ],
  tagged: 'rado',
  hasKeyboardHelp: true,
};

export const hubs = {
  assessment: {
    title: 'Zin学霸',
    tiles: [
      ['场景配音', '话题思考', '识词发音'],
      ['识图叙事', '文章阅读', '英语写作'],
    ],
    tagged: '识词发音',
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
