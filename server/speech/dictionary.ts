import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';

/*
 * The dictionary of pronunciations is read as text, which takes a tenth of the memory that its module does: every thread
 * that listens needs one.
 */
const text = readFileSync(createRequire(import.meta.url).resolve('cmu-pronouncing-dictionary'), 'latin1');

const opening = (word: string) => `"${word}": "`;
const letters = 4;

/** Its lines by the first letters of the words, which stand in alphabetical order. */
const sections = new Map<string, string>();
for (let start = text.indexOf('\n  "'); start >= 0;) {
  const name = text.slice(start + 3, start + 3 + letters);
  let end = start;
  do end = text.indexOf('\n  "', end + 1);
  while (end >= 0 && text.startsWith(name, end + 3));
  sections.set(name, (sections.get(name) ?? '') + text.slice(start, end < 0 ? undefined : end));
  start = end;
}

/** How a word is said, with the stress; "word(2)" is its second way. */
export function soundsOf(word: string) {
  const start = opening(word);
  const section = sections.get(start.slice(0, letters)) ?? '';
  const at = section.indexOf(start);
  return at < 0 ? undefined : section.slice(at + start.length, section.indexOf('"', at + start.length));
}
