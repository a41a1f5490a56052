/** What was said, newest first. */
export interface AnswerRow {
  id: number | string;
  content: string;
  voice_id: string;
  /** It may hold letters of the word; else it asked for something. */
  isAnswer?: boolean;
}

/** Ways of asking for a hint, and what recognisers make of them. */
const tipWords = {
  word: ['pardon', 'repeat', 'again', 'pronunciation', 'word', 'world'],
  part_of_speech: ['part of speech', 'part', 'part speech', 'part of', 'of speech', 'speech'],
  definition: ['definition', 'define', 'definite', 'dolphin', 'deafening', 'defi', 'defeat', ' da.', '.da'],
  sentence: ['sentence', 'certain', 'Cent', 'Heaven', 'Part of which'],
};
type Tip = keyof typeof tipWords;
const tips = Object.keys(tipWords) as Tip[];

export type Verdict = 'success' | 'error' | Tip;

/** The letters that were spelled: "my word is A P P L E okay" has APPLE. A lone letter may be any other word. */
export function getContentStr(rows: AnswerRow[]) {
  const said = rows
    .filter(({ isAnswer }) => isAnswer)
    .reverse()
    .map(({ content }) => content.replaceAll("I'm", 'I M').replaceAll("I'd", 'I D'))
    .join(' and ');
  const capitals = said
    .replaceAll(/\b[a-z]\b/g, (letter) => letter.toUpperCase())
    .replaceAll(/(?<=[A-Z])\.(?=[A-Z])/g, ' ')
    .replaceAll(/\w+/g, (word) => (/^[A-Z]+$/.test(word) ? word : ''));
  const runs = capitals.match(/[A-Z]+(?:\s[A-Z]+)*/g) ?? [];
  return runs
    .map((run) => run.replaceAll(/\s/g, ''))
    .filter(({ length }) => length > 1)
    .join('');
}

/**
 * Whether letters spell a word: 1 if they do, 0 as long as they may, -1 if they don't. The speller may begin anew at any
 * time, by saying the first letter.
 */
export function getSpellStatus(answer: string, spoken: string) {
  const word = answer.trim().toLowerCase();
  const letters = spoken.trim().toLowerCase();
  if (!word) return -1;
  /** The place in the word that comes next. */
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
      place = 2; // the letter before was the beginning of another attempt, too
      at++;
    } else {
      return -1;
    }
  }
  return 0;
}

/** Whether somebody asks for a hint, in whole words. Who says "my word is" answers. */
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

/** Letters alone are no sentence: more of them may follow. */
export function isEnglishSentence(text: string) {
  const words = text
    .toLowerCase()
    .replaceAll(/[!@#$%^&*(),.?:{}|<>"]/g, ' ')
    .trim()
    .split(' ');
  const ends = [words[0]!, words.at(-1)!];
  return ends.some(({ length }) => length > 1) && ends.some((word) => /^[a-z]+$/.test(word));
}

/** Judges what a speller says, by all that he has said so far. */
export function createMatcher(word: string, log: AnswerRow[]) {
  const statusOf = (rows: AnswerRow[]) => getSpellStatus(word, getContentStr(rows));
  const rowOf = (voice_id: string, content: string, isAnswer: boolean): AnswerRow => ({
    id: log.length,
    content,
    voice_id: voice_id || '测试',
    isAnswer,
  });

  return {
    /** While a sentence is still being said, it can only be right. */
    fnCheckResultSimple(text: string, voiceId: string): Verdict | undefined {
      const row = rowOf(voiceId, text, true);
      if (!text.trim() || statusOf([row, ...log]) !== 1 || !isEnglishSentence(text)) return undefined;
      log.unshift(row);
      return 'success';
    },
    /** A finished sentence. */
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
