/** Writes the words and letters that the synthetic voices say, with the sounds of each. */
import { writeFileSync } from 'node:fs';
import { words } from '../../../words/index.ts';
import { fromPhonetics, pronunciations, withBritishWays } from '../../pronunciation.ts';

const [, , work = '.'] = process.argv;
const lettersWays = (letter: string) =>
  letter === 'a' ? ['EY'] : letter === 'z' ? ['Z IY', 'Z EH D'] : pronunciations(letter);

writeFileSync(
  `${work}/words.json`,
  JSON.stringify({
    words: words.map(({ spelling, phonetics }) => ({
      text: spelling.toLowerCase(),
      ways: withBritishWays([fromPhonetics(phonetics), ...pronunciations(spelling.toLowerCase())]),
    })),
    letters: [...'abcdefghijklmnopqrstuvwxyz'].map((letter) => ({ text: letter, ways: lettersWays(letter) })),
  }),
);
