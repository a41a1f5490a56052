import { wordVoiceUrl } from '@/core/util/index.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { useOneSound } from '../useOneSound.ts';
import type { Root } from './roots.ts';

/** The clips of a word, with their names and addresses. */
export const wordClips = {
  word: { label: '单词读音', url: wordVoiceUrl },
  define: { label: '释义朗读', url: (word: string) => `/static/mp3/roots/${word}-define.mp3` },
  sentence: { label: '例句朗读', url: (word: string) => `/static/mp3/roots/${word}-sentence.mp3` },
};
export type WordClip = keyof typeof wordClips;

/** Plays the clips of roots and words, and shows a note with each. */
export function useRootVoice() {
  const { sounding, play } = useOneSound({ failed: '音频播放失败，请重试' });
  return {
    /** The root that is playing, or the word and its clip. */
    sounding,
    sayRoot({ root, source }: Root, note: string) {
      toast(note);
      play(`${source} ${root}`, `/static/mp3/roots/${root.replace('-', '')}.mp3`);
    },
    sayWord(word: string, clip: WordClip, note: string) {
      toast(note);
      play(`${word} ${clip}`, wordClips[clip].url(word));
    },
  };
}
