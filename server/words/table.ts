import { exams, origins, partsOfSpeech, topics, type Level, type Word } from './word.ts';

const columns = [
  'spelling',
  'part',
  'phonetics',
  'chinese',
  'topic',
  'origin',
  'exams',
  'rank',
  'doubt',
  'picture',
  'definition',
  'definitionChinese',
  'example',
  'exampleChinese',
] as const;

function oneOf<Name extends string>(names: readonly Name[], text: string): Name {
  const name = names.find((one) => one === text);
  if (!name) throw new Error(`"${text}" is none of: ${names.join(', ')}`);
  return name;
}

function readWord(line: string, level: Level): Word {
  const cells = line.split('|').map((cell) => cell.trim());
  if (cells.length !== columns.length)
    throw new Error(`${cells.length} columns in place of ${columns.length}`);
  const row = Object.fromEntries(columns.map((column, index) => [column, cells[index]])) as Record<
    (typeof columns)[number],
    string
  >;

  const { spelling, phonetics, chinese, definition, definitionChinese, example, exampleChinese } = row;
  const [, doubt, other] = /^(or|like) (.+)$/.exec(row.doubt) ?? [];
  if (row.doubt && !doubt) throw new Error(`"${row.doubt}" begins neither with "or" nor with "like"`);
  if (!/^\d+$/.test(row.rank)) throw new Error(`"${row.rank}" is no rank`);
  return {
    spelling,
    ...(doubt === 'or' && { otherSpelling: other }),
    byEar: !doubt && /^[a-z]{3,}$/.test(spelling),
    partOfSpeech: oneOf(partsOfSpeech, row.part),
    phonetics,
    chinese,
    topic: oneOf(topics, row.topic),
    ...(row.origin && { origin: oneOf(origins, row.origin) }),
    exams: row.exams ? row.exams.split(' ').map((exam) => oneOf(exams, exam)) : [],
    rank: Number(row.rank),
    definition,
    definitionChinese,
    example,
    exampleChinese,
    ...(row.picture && { picture: row.picture }),
    level,
  };
}

/** The words of one level's table; README.md tells what its columns hold. A fault is named with its line. */
export function readTable(text: string, level: Level): Word[] {
  return text.split('\n').flatMap((line, index) => {
    if (!line || line.startsWith('#')) return [];
    try {
      return readWord(line, level);
    } catch (problem) {
      throw new Error(`level${level}.txt, line ${index + 1}: ${(problem as Error).message}`, {
        cause: problem,
      });
    }
  });
}
