import { expect, test } from 'vitest';
import type { UserInfo } from '../../contract/records/user.ts';
import { sourceFor } from '../games/sources.ts';
import { findWord } from '../words/index.ts';
import { kinds, type Alias } from './kinds/index.ts';
import { setPaper } from './paper.ts';

const games = (Object.keys(kinds) as Alias[]).filter((alias) => !kinds[alias].isOneGrid);

test.each(games)('%s uses all words of a small library before others', (alias) => {
  for (const ciku_ratings of ['二级', '四级', '八级']) {
    const library = { ciku_type: 'other', ciku_ids: 'topic-animals', ciku_ratings } as const;
    const source = sourceFor(library, {} as UserInfo);
    const own = source.pick(Infinity).filter((word) => source.isOwn(word) && kinds[alias].fits(word));
    const [paper] = setPaper(source, [{ alias, count: 12, seconds: 20 }]);
    const asked = paper!.questions.map(({ word }) => findWord(word)!);
    expect(new Set(asked).size).toBe(12);
    expect(asked.filter((word) => own.includes(word))).toHaveLength(Math.min(12, own.length));
  }
});
