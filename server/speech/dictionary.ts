import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';

/*
 * The dictionary of pronunciations is read as text. That needs a tenth of the memory of its JavaScript module, and
 * every recogniser thread has its own copy.
 */
const text = readFileSync(createRequire(import.meta.url).resolve('cmu-pronouncing-dictionary'), 'latin1');

const opening = (word: string) => `"${word}": "`;
const letters = 4;

/** The dictionary's lines, grouped by the first letters of their words for a fast search. */
const sections = new Map<string, string>();
for (let start = text.indexOf('\n  "'); start >= 0;) {
  const name = text.slice(start + 3, start + 3 + letters);
  let end = start;
  do end = text.indexOf('\n  "', end + 1);
  while (end >= 0 && text.startsWith(name, end + 3));
  sections.set(name, (sections.get(name) ?? '') + text.slice(start, end < 0 ? undefined : end));
  start = end;
}

/** The sounds of a word with the stress marks. "word(2)" is another pronunciation. */
export function soundsOf(word: string) {
  const start = opening(word);
  const section = sections.get(start.slice(0, letters)) ?? '';
  const at = section.indexOf(start);
  return at < 0 ? undefined : section.slice(at + start.length, section.indexOf('"', at + start.length));
}
