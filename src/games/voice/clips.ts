import type { WordAudio } from '@contract/records/stage.ts';
import {
  definitionVoiceUrl,
  partOfSpeechVoiceUrl,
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
  part_of_speech: partOfSpeechVoiceUrl,
  error: wordErrorVoiceUrl,
};

/** The address of a clip. For some words the server sends the addresses of most clips. */
export const clipOf = (
  { word, word_audio }: { word: string; word_audio?: WordAudio },
  kind: keyof typeof urls,
) => word_audio?.[kind]?.url || urls[kind](word);
