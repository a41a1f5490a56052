import type { Phrase, RelatedWord, Relation, RelationKind, UnitWord } from '@contract/records/learning.ts';
import type { Numeric } from '@contract/records/room.ts';

// Servers use several field names for the same thing. The first one that is present counts.

export const wordIdOf = (word: { wordId?: Numeric; word_id?: Numeric; id?: Numeric }) =>
  word.wordId ?? word.word_id ?? word.id;

const labels: Record<RelationKind, string> = {
  root: '词根',
  suffix: '后缀',
  prefix: '前缀',
  synonym: '近义词',
  antonym: '反义词',
  abstract_noun: '抽象名词',
  derivative: '派生词',
};

const relative = (word: RelatedWord) => ({
  wordId: word.wordId,
  word: word.word ?? word.word_text ?? '',
  partOfSpeech: word.partOfSpeech || 'n.',
  meaning: word.meaning ?? word.definition ?? word.chineseMeaning ?? word.chinese_meaning ?? '',
  audio: word.wordAudioUrl ?? word.word_audio_url ?? word.audio ?? word.wordAudio ?? '',
});

/** The related words, grouped by kind. A kind may be empty. */
export const relativesOf = (extensions: Relation[] = []) =>
  extensions.map(({ type, label, name, value = '', items = [] }) => ({
    type,
    label: labels[type] ?? label ?? name ?? type ?? '',
    /** The suffix itself. */
    value,
    items: items.map(relative),
  }));

export const phraseLines = (phrases: Phrase[] = []) =>
  phrases.map((phrase) =>
    typeof phrase === 'object'
      ? { en: phrase.en ?? phrase.phrase ?? '', zh: phrase.zh ?? phrase.translation ?? '' }
      : { en: String(phrase), zh: '' },
  );

/** Splits a phrase so that the headword can be highlighted, also inside longer words. */
export function markWord(text: string, headword: string) {
  const key = headword.trim().replace(/[^\w\s]/g, String.raw`\$&`);
  const parts = key ? text.split(new RegExp(`(${key})`, 'i')) : [text];
  return parts.flatMap((part, place) => (part ? { text: part, highlight: place % 2 === 1 } : []));
}

/** The words of a unit for the list on the card page. */
export const unitRows = (words: UnitWord[] = []) =>
  words.map((word) => ({
    id: wordIdOf(word),
    word: word.word ?? word.word_text ?? word.spell ?? '',
    partOfSpeech: word.part_of_speech ?? word.partOfSpeech ?? '',
    chinese: word.chinese_definition ?? word.chinese_meaning ?? word.chineseMeaning ?? word.definition ?? '',
    status: word.learningStatus ?? 'not_learned',
  }));
