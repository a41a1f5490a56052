import type { TestWord } from '@contract/rooms.ts';
import {
  definitionVoiceUrl,
  readingVoiceUrl,
  sentenceVoiceUrl,
  wordErrorVoiceUrl,
  wordVoiceUrl,
} from '@/core/util/index.ts';

const urls = {
  word: wordVoiceUrl,
  reading: readingVoiceUrl,
  definition: definitionVoiceUrl,
  sentence: sentenceVoiceUrl,
  error: wordErrorVoiceUrl,
};

/** The address of a clip. Some words bring addresses of their own. */
export const clipOf = ({ word, word_audio }: TestWord, kind: keyof typeof urls) =>
  word_audio?.[kind].url ?? urls[kind](word);
