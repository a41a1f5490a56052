import type { PlanAnswer } from '../../contract/records/plan.ts';
import type { BookWord } from '../../contract/records/word.ts';
import { Refusal } from '../http/handlers.ts';

/** What the keyboard of the app has no keys for. */
const plainLetters: Record<string, string> = {
  à: 'a',
  â: 'a',
  è: 'e',
  é: 'e',
  ê: 'e',
  î: 'i',
  ï: 'i',
  ô: 'o',
  ö: 'o',
  ù: 'u',
  û: 'u',
  ü: 'u',
  ç: 'c',
};

/** Blanks, hyphens, dots and capital letters are no matter. */
const lettersOf = (text: string) => text.toLowerCase().replaceAll(/\P{L}/gu, '');

/** Whether a text writes a word, or one of its spellings: "colour/color". */
export function writes(text: string, spell: string) {
  const plain = spell.replaceAll(/[à-ü]/g, (letter) => plainLetters[letter] ?? letter);
  return text !== '' && plain.split('/').some((spelling) => lettersOf(spelling) === lettersOf(text));
}

/** The answers that the app has sent as JSON text. */
function readAnswers(record: unknown): Partial<PlanAnswer>[] {
  try {
    const list: unknown = JSON.parse(String(record));
    if (Array.isArray(list) && list.length > 0) return list.map((one) => Object(one) as Partial<PlanAnswer>);
  } catch {
    // told below
  }
  throw new Refusal('答题记录不完整');
}

/** The first answer to each word, judged by what was typed; a word without one counts as skipped. */
export function judge(words: BookWord[], record: unknown): PlanAnswer[] {
  const given = readAnswers(record);
  return words.map(({ id, spell, errorWordId, isErrorWord }) => {
    const userSpell = String(given.find(({ wordId }) => String(wordId) === id)?.userSpell ?? '').slice(
      0,
      100,
    );
    return {
      wordId: id,
      spell,
      ...(errorWordId && { id: errorWordId, isErrorWord }),
      isCorrect: writes(userSpell, spell) ? 0 : 1,
      userSpell,
    };
  });
}
