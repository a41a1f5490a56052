import type { TestTypeInfo } from '@contract/records/assessment.ts';
import { gradeData } from '@/core/util/index.ts';

/** What tells one hub from another. */
interface Hub {
  title: string;
  /** The titles of the tests on each page: one above two. */
  tiles: string[][];
  /** The test whose tile says how far it has been tried out. */
  tagged: string;
  /** On iPhones and iPads it explains the keys of real keyboards. */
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

/** What the page of a test has to know, unless the school year is none. */
export function detailQuery({ id, title, alias, content }: TestTypeInfo, grade: string) {
  const year = gradeData().find(({ dictLabel }) => dictLabel === grade);
  if (!year) return undefined;
  const grade_id = `80${year.dictCode.padStart(2, '0')}`;
  return { grade_id, type_id: id, type: title, grade, alias, en: content, flag: alias };
}
