import type { CardQuestion, CardQuestionKind } from '@contract/records/learning.ts';

type Category = NonNullable<CardQuestion['payload']['category']>;

const categories: Record<CardQuestionKind, Category> = {
  en_to_cn: 'meaning',
  cn_to_en: 'meaning',
  listen_select: 'listening',
  scramble_spell: 'spelling',
  syllable_spell: 'spelling',
  spell_fill: 'spelling',
  listen_spell: 'spelling',
};
export const categoryOf = ({ payload, question_type }: CardQuestion) =>
  payload.category ?? categories[question_type];

/** A pupil who looks for the English word must not hear it. */
export const isSilent = ({ question_type }: CardQuestion) => question_type === 'cn_to_en';

const blanks = (count: number) => Array.from({ length: count }, () => '_');

/** One cell per letter, with "_" for a missing one. Some servers send only the number of letters, or nothing. */
function cellsOf({ extra, options = [] }: CardQuestion['payload'], found: string) {
  const { mask = '' } = extra;
  if (Array.isArray(mask)) return mask.map((cell) => cell || '_');
  const text = String(mask).replaceAll(/\s/g, '');
  if (/^\d+$/.test(text)) return blanks(Number(text));
  return text ? [...text] : blanks(options.map(({ value }) => value).join('').length || found.length + 1);
}

/** The row of cells in which the pupil spells a word. His letters fill the blanks from the left. */
export function answerRow({ payload }: CardQuestion, found: string) {
  const cells = cellsOf(payload, found);
  const letters = [...found];
  return {
    cells: cells.map((cell) => (cell === '_' ? (letters.shift() ?? cell) : cell)),
    given: cells.map((cell) => cell !== '_'),
    room: cells.filter((cell) => cell === '_').length,
  };
}
