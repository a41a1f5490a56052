import type { DictItem } from '../../contract/records/home.ts';
import { oneOf } from '../random.ts';
import { words, type Level, type Origin } from '../words/index.ts';
import { originNames } from '../words/names.ts';

/** The number of words in one match. */
const enough = 10;

/** The languages with enough words at these levels. */
export function originsAt(levels: readonly Level[]): Origin[] {
  const there = words.filter(({ byEar, level }) => byEar && levels.includes(level));
  return (Object.keys(originNames) as Origin[]).filter(
    (name) => there.filter(({ origin }) => origin === name).length >= enough,
  );
}

/** The language that the creation page has sent, or a random one when it has sent none. */
export function chooseOrigin(levels: readonly Level[], asked = ''): Origin {
  const offered = originsAt(levels);
  return offered.find((origin) => origin === asked) ?? oneOf(offered);
}

export const originEntries = (dictType: string, levels: readonly Level[]): DictItem[] =>
  originsAt(levels).map((origin, index) => ({
    id: `${dictType}-${index + 1}`,
    dictLabel: originNames[origin],
    dictName: originNames[origin],
    dictSort: String(index + 1),
    dictType,
    dictUrl: '',
    dictValue: origin,
    status: '1',
  }));
