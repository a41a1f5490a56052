import type { AssessmentKind, TestTypeInfo } from '../../contract/records/assessment.ts';

/** In the order in which the hub shows them. */
const names: Record<AssessmentKind, Pick<TestTypeInfo, 'title' | 'content'>> = {
  cjpy: { title: '场景配音', content: 'Scene Dubbing' },
  htsk: { title: '话题思考', content: 'Topic Talk' },
  scfy: { title: '识词发音', content: 'Word Pronunciation' },
  stxs: { title: '识图叙事', content: 'Picture Narration' },
  wzyd: { title: '文章阅读', content: 'Article Reading' },
  yyxz: { title: '英语写作', content: 'English Composition' },
};

export const types = (Object.keys(names) as AssessmentKind[]).map((alias) => ({ alias, ...names[alias] }));
