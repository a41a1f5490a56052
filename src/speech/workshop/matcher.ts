/** An entry of the log of recognised texts. The log is sorted from new to old. */
export interface AnswerRow {
  id: number | string;
  content: string;
  voice_id: string;
  /** The text may contain letters of the word. Other texts asked for a hint. */
  isAnswer?: boolean;
}

/** Words that ask for a hint, with the usual mistakes of recognisers. */
const tipWords = {
  word: ['pardon', 'repeat', 'again', 'pronunciation', 'word', 'world'],
  part_of_speech: ['part of speech', 'part', 'part speech', 'part of', 'of speech', 'speech'],
  definition: ['definition', 'define', 'definite', 'dolphin', 'deafening', 'defi', 'defeat', ' da.', '.da'],
  sentence: ['sentence', 'certain', 'Cent', 'Heaven', 'Part of which'],
};
type Tip = keyof typeof tipWords;
const tips = Object.keys(tipWords) as Tip[];

export type Verdict = 'success' | 'error' | Tip;

/**
 * The spelled letters: "my word is A P P L E okay" contains APPLE. A single letter is ignored, because it may be an
 * ordinary word.
 */
export function getContentStr(rows: AnswerRow[]) {
  const said = rows
    .filter(({ isAnswer }) => isAnswer)
    .reverse()
    .map(({ content }) => content.replaceAll("I'm", 'I M').replaceAll("I'd", 'I D'))
    .join(' and ');
  const capitals = said
    .replaceAll(/\b[a-z]\b/g, (letter) => letter.toUpperCase())
    .replaceAll(/([A-Z])\.(?=[A-Z])/g, '$1 ')
    .replaceAll(/\w+/g, (word) => (/^[A-Z]+$/.test(word) ? word : ''));
  const runs = capitals.match(/[A-Z]+(?:\s[A-Z]+)*/g) ?? [];
  return runs
    .map((run) => run.replaceAll(/\s/g, ''))
    .filter(({ length }) => length > 1)
    .join('');
}

/**
 * Compares spelled letters with a word: 1 when they spell it, 0 while they still can, -1 when they cannot. The speller
 * may start again at any time with the first letter.
 */
export function getSpellStatus(answer: string, spoken: string) {
  const word = answer.trim().toLowerCase();
  const letters = spoken.trim().toLowerCase();
  if (!word) return -1;
  /** The index of the next expected letter. */
  let place = 0;
  for (let at = 0; at < letters.length;) {
    const isLast = at === letters.length - 1;
    if (letters[at] === word[place]) {
      if (word.length === 1 || (isLast && place === word.length - 1)) return 1;
      place++;
      at++;
    } else if (at === 0) {
      return -1;
    } else if (letters[at] === word[0]) {
      if (isLast) return 0;
      place = 0;
    } else if (word.length > 1 && letters.slice(at - 1, at + 1) === word.slice(0, 2)) {
      if (word.length === 2) return 1;
      place = 2; // the previous letter was also the first letter of a new attempt
      at++;
    } else {
      return -1;
    }
  }
  return 0;
}

/** Whether a text asks for a hint, which needs a whole word. A text with "my word is" is an answer. */
export function checkIsNeedTips(text: string) {
  const lower = text.toLowerCase();
  if (lower.includes('my word is') || lower.includes('the word is')) return false;
  const words = ` ${lower.trim().replaceAll(/[,.?]/g, ' ')} `;
  return Object.values(tipWords)
    .flat()
    .some((tip) => words.includes(` ${tip.trim().toLowerCase()} `));
}

export const hasStrByType = (text: string, kind: Tip) =>
  tipWords[kind].some((tip) => text.toLowerCase().includes(tip.toLowerCase()));

/** Separate letters do not make a sentence, because more letters may follow. */
export function isEnglishSentence(text: string) {
  const words = text
    .toLowerCase()
    .replaceAll(/[!@#$%^&*(),.?:{}|<>"]/g, ' ')
    .trim()
    .split(' ');
  const ends = [words[0]!, words.at(-1)!];
  return ends.some(({ length }) => length > 1) && ends.some((word) => /^[a-z]+$/.test(word));
}

/** Checks the spelled letters, together with all earlier ones in the log. */
export function createMatcher(word: string, log: AnswerRow[]) {
  const statusOf = (rows: AnswerRow[]) => getSpellStatus(word, getContentStr(rows));
  const rowOf = (voice_id: string, content: string, isAnswer: boolean): AnswerRow => ({
    id: log.length,
    content,
    voice_id: voice_id || '测试',
    isAnswer,
  });

  return {
    /** Checks an unfinished sentence. It can be right but not wrong yet. */
    fnCheckResultSimple(text: string, voiceId: string): Verdict | undefined {
      const row = rowOf(voiceId, text, true);
      if (!text.trim() || statusOf([row, ...log]) !== 1 || !isEnglishSentence(text)) return undefined;
      log.unshift(row);
      return 'success';
    },
    /** Checks a finished sentence. */
    fnCheckResult(text: string, voiceId: string): Verdict | undefined {
      if (!text.trim()) return undefined;
      const isAsking = checkIsNeedTips(text);
      const row = rowOf(voiceId, text, true);
      const status = statusOf(isAsking ? log : [row, ...log]);
      log.unshift({ ...row, isAnswer: !isAsking || status !== 0 });
      if (status === -1) return 'error';
      if (status === 1) return isEnglishSentence(text) ? 'success' : undefined;
      return isAsking ? tips.find((tip) => hasStrByType(text, tip)) : undefined;
    },
  };
}
