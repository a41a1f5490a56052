import type { WordAudio } from '../../contract/records/stage.ts';
import { clip } from '../words/record.ts';

/** The URLs of all clips of a word in a final. */
export const audioOf = (word: string) =>
  ({
    word: { url: clip(word) },
    reading: { url: clip(word, '-reading') },
    definition: { url: clip(word, '-definition') },
    sentence: { url: clip(word, '-sentence') },
    part_of_speech: { url: clip(word, '-partofspeech') },
    error: { url: clip(word, '-error') },
  }) satisfies WordAudio;
