import type { Address } from '@/platform/pages/index.ts';

type Group = 'Zin竞技' | 'Zin词典' | 'Zin计划';

export interface SearchResult {
  group: Group;
  page: Address;
  label: string;
}

const groups: { group: Group; page: Address; words: string[] }[] = [
  {
    group: 'Zin竞技',
    page: '/pages/games/index',
    words: ['Zin竞技', '极速拼词', '字母接龙', '拼词竞技', '训练', '联机', '游戏', '竞技', '比赛'],
  },
  {
    group: 'Zin词典',
    page: '/pages/lexicon/lexIconHome',
    words: ['词库', '词典', '个人赛', '团体赛', 'Orlent词库'],
  },
  {
    group: 'Zin计划',
    page: '/pages/lexicon/vocabulary_index?type=planZin',
    words: ['计划', '打卡', '学习', '生词本', 'Zin计划'],
  },
];

/** The areas of the app with a keyword that contains the typed text. An empty text finds every area. */
export const findKeywords = (text: string): SearchResult[] =>
  groups.flatMap(({ group, page, words }) => {
    const found = words.filter((word) => word.toLowerCase().includes(text.toLowerCase()));
    return found.length ? { group, page, label: `${group}-${found.join(',')}` } : [];
  });
