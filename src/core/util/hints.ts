/**
 * Keywords for the hints that pupils can ask for, with words that a recogniser often understands instead. The
 * first category with a match counts. Keywords also match inside longer words.
 */
const keywords = {
  word: [
    'pardon',
    'repeat',
    'again',
    'pronunciation',
    'word',
    'world',
    'water',
    'work',
    'what',
    'workplace',
    'one',
    'good',
  ],
  origin: [
    'origin',
    'language',
    'original',
    'orinin',
    'come from',
    'etymology',
    'origan',
    'arigin',
    'origins',
  ],
  part_of_speech: ['part of speech', 'part', 'part speech', 'part of', 'of speech', 'speech'],
  definition: ['definition', 'define', 'definite', 'dolphin', 'deafening', 'defi', 'defeat', ' da.', '.da'],
  sentence: ['sentence', 'certain', 'cent', 'heaven', 'part of which'],
};

export type Hint = keyof typeof keywords;

/** The hint that a spoken sentence asks for. Undefined if the sentence is empty. */
export function fnCheckResultOnlyTips(sentence: string): Hint | '未匹配' | undefined {
  if (!sentence.trim()) return undefined;
  const heard = sentence.toLowerCase();
  const match = Object.entries(keywords).find(([, words]) => words.some((word) => heard.includes(word)));
  return match ? (match[0] as Hint) : '未匹配';
}
