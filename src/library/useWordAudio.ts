import { computed, ref } from 'vue';
import type { WordRecord } from '@contract/records/word.ts';
import { usePlayer } from '@/platform/audio.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { onHide } from '@/platform/pages/index.ts';
import { voiceVolume } from '@/widgets/sound/volumes.ts';

const clips = { word: 'purl', definition: 'durl', sentence: 'eurl' } as const;
export type RecordClip = keyof typeof clips;

/**
 * The effect of a clip on the buttons: for how many milliseconds each button ignores taps. 0 unlocks a button that was
 * locked before.
 */
export interface ClipRules extends Record<RecordClip, Partial<Record<RecordClip, number>>> {
  /** Stopping a clip also unlocks this button. */
  freedByStop?: RecordClip;
  /** The messages for a missing clip and for one that cannot be played. An empty text shows no message. */
  missing?: string;
  failed?: string;
}

/** The rules of pages that are opened from many others. */
export const clipRules = {
  card: { word: { word: 500 }, definition: { definition: 2000 }, sentence: { sentence: 2000 }, missing: '' },
  test: {
    word: { word: 2000 },
    definition: { definition: 2000 },
    sentence: { sentence: 2000 },
    freedByStop: 'word',
    missing: '',
    failed: '',
  },
  details: {
    word: { word: 2000 },
    definition: { definition: 1000 },
    sentence: { sentence: 1000, definition: 0 },
  },
} satisfies Record<string, ClipRules>;

/** Plays the clips of a word, one at a time. The sound stops when the page is covered. */
export function useWordAudio(rules: ClipRules) {
  const { freedByStop, missing = '暂无音频信息', failed = '音频播放失败，请重试' } = rules;
  const freeAt: Partial<Record<RecordClip, number>> = {};
  const last = ref<RecordClip>();
  const player = usePlayer({ volume: voiceVolume, onError: () => toast(failed) });

  function stop() {
    player.stop();
    if (freedByStop) freeAt[freedByStop] = 0;
  }
  onHide(stop);

  return {
    /** The clip that is playing. */
    sounding: computed(() => (player.playing.value ? last.value : undefined)),
    stop,
    hear(word: WordRecord, kind: RecordClip) {
      const url = word[clips[kind]];
      if (!url) return toast(missing);
      const now = Date.now();
      if (now < (freeAt[kind] ?? 0)) return undefined;
      stop();
      for (const [locked, time] of Object.entries(rules[kind])) freeAt[locked as RecordClip] = now + time;
      last.value = kind;
      return player.play(url);
    },
  };
}
