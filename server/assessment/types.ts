import type { TestTypeInfo } from '../../contract/records/assessment.ts';

/** The kinds of tests, in the order of the hub. */
export const types: Omit<TestTypeInfo, 'id' | 'test_type' | 'status'>[] = [
  { title: '场景配音', alias: 'cjpy', content: 'Scene Dubbing' },
  { title: '话题思考', alias: 'htsk', content: 'Topic Talk' },
  { title: '识词发音', alias: 'scfy', content: 'Word Pronunciation' },
  { title: '识图叙事', alias: 'stxs', content: 'Picture Narration' },
  { title: '文章阅读', alias: 'wzyd', content: 'Article Reading' },
  { title: '英语写作', alias: 'yyxz', content: 'English Composition' },
];
