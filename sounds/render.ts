/** Writes all sounds that are packed with the app: `npx tsx sounds/render.ts`. */
import { mkdir, writeFile } from 'node:fs/promises';
import { dirname } from 'node:path';
import { speech } from '../server/voice/index.ts';
import { encodeMp3 } from '../server/voice/mp3.ts';
import { allWords, meaningsOf } from '../src/learning/roots/words.ts';
import { effects } from './effects.ts';
import { SAMPLE_RATE } from './instruments.ts';
import { music } from './music.ts';
import { render } from './synth.ts';

async function save(name: string, mp3: Buffer) {
  const path = `public/static/mp3/${name}.mp3`;
  await mkdir(dirname(path), { recursive: true });
  await writeFile(path, mp3);
}

for (const [name, piece] of Object.entries({ ...music, ...effects })) {
  await save(name, encodeMp3(render(piece), SAMPLE_RATE));
}

/** A name for each letter, because "B" sounds like "D" or "P". None of the names is a word to spell. */
const names =
  'Anna Ben Cindy Daniel Emma Frank George Harry Ivy Jack Kate Lily Mike ' +
  'Nancy Oscar Peter Queenie Rose Sam Tom Uma Vicky William Max Yolanda Zoe';

/** Clues of the word games: a letter and its position in the word. */
for (const place of ['first', 'second', 'last']) {
  for (const [index, name] of names.split(' ').entries()) {
    const letter = 'ABCDEFGHIJKLMNOPQRSTUVWXYZ'[index]!;
    await save(
      `letter26/${place}-${letter}`,
      await speech(`The ${place} letter is: ${letter}: as in ${name}.`, 'en'),
    );
  }
}

/** The answers of the game's helper. */
for (const answer of ['yes', 'no', 'maybe']) {
  await save(`aichat/${answer}`, await speech(`${answer}.`, 'en'));
}

/** Word roots, with spellings that the voice pronounces correctly. */
const roots = { uni: 'you knee', mono: 'mono', bi: 'by', di: 'die', tri: 'try' };
for (const [root, sound] of Object.entries(roots)) await save(`roots/${root}`, await speech(sound, 'en'));

/** The meaning and the example of each word on the word root pages. The server has the clip of the word itself. */
for (const word of allWords) {
  await save(`roots/${word.word}-define`, await speech(meaningsOf(word), 'zh'));
  await save(`roots/${word.word}-sentence`, await speech(word.sentence, 'en'));
}
