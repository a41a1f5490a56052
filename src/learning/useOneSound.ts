import { computed, ref } from 'vue';
import { usePlayer } from '@/platform/audio.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { onHide } from '@/platform/pages/index.ts';
import { voiceVolume } from '@/widgets/sound/volumes.ts';

interface Options {
  /** The messages for a missing clip and for one that cannot be played. An empty text shows no message. */
  missing?: string;
  failed?: string;
}

/** Plays the sounds of a page, one at a time. The key of a sound tells its button that it is playing. */
export function useOneSound({ missing = '暂无音频', failed = '' }: Options = {}) {
  const last = ref('');
  const player = usePlayer({ volume: voiceVolume, onError: () => failed && toast(failed) });
  const sounding = computed(() => (player.playing.value ? last.value : ''));
  onHide(player.stop);

  /** Starts a sound from its beginning, even if it is already playing. */
  function play(key: string, url: string | undefined, none = missing) {
    if (!url) return void (none && toast(none));
    player.play(url);
    last.value = key;
  }

  return {
    /** The key of the sound that is playing, or an empty text. */
    sounding,
    stop: player.stop,
    play,
    /** Like `play`, but a second tap stops the sound. */
    toggle: (key: string, url: string | undefined, none?: string) =>
      sounding.value === key ? player.stop() : play(key, url, none),
  };
}
