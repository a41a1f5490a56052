/*
 * Turns the text of one level's table into words and stops at the first bad row. `readTable` skips
 * empty lines and those starting with "#", and `readWord` checks and converts the rest. Its plain
 * errors are rethrown as a `StartError` that gives the position.
 */
import { StartError } from '../startError.ts';
import { exams, origins, partsOfSpeech, topics, type Level, type Word } from './word.ts';

function oneOf<Name extends string>(names: readonly Name[], text: string): Name {
  const name = names.find((one) => one === text);
  if (!name) throw new Error(`"${text}" is none of: ${names.join(', ')}`);
  return name;
}

function readWord(line: string, level: Level): Word {
  const cells = line.split('|').map((cell) => cell.trim());
  // A "|" inside a text would shift all later cells, so the count must match exactly.
  if (cells.length !== 14) throw new Error(`${cells.length} columns in place of 14`);
  const [spelling = '', part = '', phonetics = '', chinese = '', topic = '', origin = ''] = cells;
  const [asked = '', rank = '', doubt = '', picture = ''] = cells.slice(6);
  const [definition = '', definitionChinese = '', example = '', exampleChinese = ''] = cells.slice(10);

  // Written as a negation so that NaN fails too: "abc" becomes NaN, and an empty cell becomes 0.
  if (!(Number(rank) > 0)) throw new Error(`"${rank}" is no rank`);
  if (!/^(or .+|like .+|)$/.test(doubt))
    throw new Error(`"${doubt}" begins neither with "or" nor with "like"`);
  // Any doubt, capital, space or hyphen makes `byEar` false, as do spellings under three letters.
  const word: Word = {
    spelling,
    byEar: !doubt && /^[a-z]{3,}$/.test(spelling),
    partOfSpeech: oneOf(partsOfSpeech, part),
    phonetics,
    chinese,
    topic: oneOf(topics, topic),
    exams: asked ? asked.split(' ').map((exam) => oneOf(exams, exam)) : [],
    rank: Number(rank),
    definition,
    definitionChinese,
    example,
    exampleChinese,
    level,
  };
  // `oneOf` throws on an empty text, so optional cells are tested first.
  if (origin) word.origin = oneOf(origins, origin);
  if (picture) word.picture = picture;
  if (doubt.startsWith('or ')) word.otherSpelling = doubt.slice(3);
  if (doubt.startsWith('like ')) word.soundsLike = doubt.slice(5);
  return word;
}

/** Reads the table of one level; README.md describes the columns. An error names the file and the line. */
export function readTable(text: string, level: Level): Word[] {
  return text.split('\n').flatMap((line, index) => {
    if (!line || line.startsWith('#')) return [];
    try {
      return readWord(line, level);
    } catch (cause) {
      throw new StartError(`level${level}.txt, line ${index + 1}: ${(cause as Error).message}`, { cause });
    }
  });
}
