import type { PlanAnswer } from '../../contract/records/plan.ts';
import type { BookWord } from '../../contract/records/word.ts';
import { Refusal } from '../http/handlers.ts';

/** The app's keyboard has only small letters, so capitals, spaces, hyphens and dots are ignored. */
const lettersOf = (text: string) => text.toLowerCase().replaceAll(/\P{L}/gu, '');

/** Whether a text is a right spelling of a word, such as "color" for "colour/color". */
export function writes(text: string, spell: string) {
  const plain = spell.replaceAll(/[à-ü]/g, (letter) => letter.normalize('NFD')[0]!);
  return plain.split('/').some((spelling) => lettersOf(spelling) === lettersOf(text));
}

/** The answers that the app has sent as JSON text. */
function readAnswers(record: unknown): Partial<PlanAnswer>[] {
  try {
    const list: unknown = JSON.parse(String(record));
    if (Array.isArray(list) && list.length > 0) return list.map((one) => Object(one) as Partial<PlanAnswer>);
  } catch {
    // refused below
  }
  throw new Refusal('答题记录不完整');
}

/** Judges the first answer to each word by the typed text. A word without an answer counts as skipped. */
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
