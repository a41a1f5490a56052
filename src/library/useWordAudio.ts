import { computed, ref } from 'vue';
import type { WordRecord } from '@contract/records/word.ts';
import type { ClipKind } from '@/games/index.ts';
import { usePlayer } from '@/platform/audio.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { onHide } from '@/platform/pages/index.ts';
import { voiceVolume } from '@/widgets/sound/volumes.ts';

const clips = { word: 'purl', definition: 'durl', sentence: 'eurl' } as const;

/**
 * What playing a clip does to the buttons, in milliseconds: for so long a button takes no tap. 0 frees one that was
 * locked before.
 */
export type ClipLocks = Record<ClipKind, Partial<Record<ClipKind, number>>>;

/** The clips of a word, one at a time. The page falls silent when it is covered. */
export function useWordAudio(locks: ClipLocks) {
  const freeAt: Partial<Record<ClipKind, number>> = {};
  const last = ref<ClipKind>();
  const player = usePlayer({
    volume: voiceVolume,
    onError: () => toast('音频播放失败，请重试'),
  });
  onHide(player.stop);

  return {
    /** The clip that can be heard at the moment. */
    sounding: computed(() => (player.playing.value ? last.value : undefined)),
    stop: player.stop,
    hear(word: WordRecord, kind: ClipKind) {
      const url = word[clips[kind]];
      if (!url) return toast('暂无音频信息');
      const now = Date.now();
      if (now < (freeAt[kind] ?? 0)) return undefined;
      for (const [locked, time] of Object.entries(locks[kind])) freeAt[locked as ClipKind] = now + time;
      last.value = kind;
      return player.play(url);
    },
  };
}
