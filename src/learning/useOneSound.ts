import { computed, ref } from 'vue';
import { usePlayer } from '@/platform/audio.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { onHide } from '@/platform/pages/index.ts';
import { voiceVolume } from '@/widgets/sound/volumes.ts';

interface Options {
  /** What the pupil is told where there is no sound, and where it cannot be played; an empty text says nothing. */
  missing?: string;
  failed?: string;
}

/** The sounds of a page, one at a time. Each has a key, by which its button shows that it can be heard. */
export function useOneSound({ missing = '暂无音频', failed = '' }: Options = {}) {
  const last = ref('');
  const player = usePlayer({ volume: voiceVolume, onError: () => failed && toast(failed) });
  const sounding = computed(() => (player.playing.value ? last.value : ''));
  onHide(player.stop);

  /** Starts a sound, also one that is already running, from its beginning. */
  function play(key: string, url: string | undefined, none = missing) {
    if (!url) return void (none && toast(none));
    player.play(url);
    last.value = key;
  }

  return {
    /** The key of what can be heard at the moment; empty in silence. */
    sounding,
    stop: player.stop,
    play,
    /** The same, but a second tap stops the sound. */
    toggle: (key: string, url: string | undefined, none?: string) =>
      sounding.value === key ? player.stop() : play(key, url, none),
  };
}
