import { areSynonyms } from './cards.ts';
import { words, type Word } from './index.ts';

/** Pairs of Chinese words with the same meaning. The word bank uses both. */
const sameInChinese: Record<string, string> = {
  祖父: '爷爷',
  祖母: '奶奶',
  外祖父: '外公',
  外祖母: '外婆',
  父亲: '爸爸',
  母亲: '妈妈',
};

const read = ({ chinese }: Word) =>
  chinese.split(/[；，、]/).map((text) => sameInChinese[text.trim()] ?? text.trim());

const known = new Map(words.map((word) => [word, read(word)]));
const meaningsOf = (word: Word) => known.get(word) ?? read(word);

const withoutEnding = (meaning: string) => meaning.replace(/(?<=.)[的地]$/, '');

/**
 * Whether two words are similar enough to be confused. The wrong options of a question must not be like the right one.
 */
export function areAlike(one: Word, other: Word) {
  const others = meaningsOf(other).map(withoutEnding);
  return (
    areSynonyms(one, other) ||
    meaningsOf(one)
      .map(withoutEnding)
      .some((mine) => others.some((its) => mine.includes(its) || its.includes(mine)))
  );
}

/** Whether both words fit the same Chinese text: hat and cap are both 帽子. */
export const meansTheSame = (word: Word, other: Word) =>
  word.chinese === other.chinese ||
  (word.partOfSpeech === other.partOfSpeech && meaningsOf(word)[0] === meaningsOf(other)[0]);
