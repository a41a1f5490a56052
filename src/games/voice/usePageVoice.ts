import { reactive } from 'vue';
import { usePlayer } from '@/platform/audio.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { useTimers, type Stop } from '@/platform/timers.ts';
import type { MascotState } from '@/mascot/index.ts';
import { effectsVolume, voiceVolume } from '@/widgets/sound/volumes.ts';

/** What a player can ask to hear of a word. */
export type ClipKind = 'word' | 'definition' | 'sentence';

const effects = { right: '/static/mp3/correct.mp3', wrong: '/static/mp3/error.mp3' };
const isEffect = (url: string) => Object.values(effects).includes(url);

/** A moment of silence between two sounds, so that each is heard for itself. */
const beforeClip = 500;
const beforeEffect = 100;
const afterTrouble = 1000;

/**
 * The one voice of a game page: words and their hints, and the sounds for right and wrong. The mascot speaks and
 * feels along. A new sound takes the place of the last one; `onTrouble` hears of clips that could not be played.
 */
export function usePageVoice(onTrouble: () => void = () => undefined) {
  const { after } = useTimers();
  let callOff: Stop | undefined;
  let whenHeard: (() => void) | undefined;

  const rest = () => {
    whenHeard = undefined;
    voice.clip = undefined;
    voice.mascot = 'donghua_daiji';
  };
  const player = usePlayer({
    volume: (url) => (isEffect(url) ? effectsVolume() : voiceVolume()),
    onStart: (url) => !isEffect(url) && (voice.mascot = 'donghua_shuohua'),
    onEnd() {
      const next = whenHeard;
      rest();
      next?.();
    },
    onError(url) {
      toast('SrcError，请重试~', { icon: 'error' });
      if (isEffect(url)) return;
      rest();
      after(afterTrouble, onTrouble);
    },
  });

  function stop() {
    callOff?.();
    player.stop();
    rest();
  }

  function play(url: string, pause: number) {
    stop();
    callOff = after(pause, () => player.play(url));
  }

  const voice = reactive({
    mascot: 'donghua_daiji' as MascotState,
    /** The hint that is playing, or about to. */
    clip: undefined as ClipKind | undefined,
    stop,
    /**
     * Says something; hints have a kind, by which their button shows that they are playing. `onHeard` runs once it was
     * heard to its end, and not when something else took its place.
     */
    say(url: string, kind?: ClipKind, onHeard?: () => void) {
      play(url, beforeClip);
      voice.clip = kind;
      whenHeard = onHeard;
    },
    /** What an answer feels like. */
    judge(isRight: boolean) {
      play(isRight ? effects.right : effects.wrong, beforeEffect);
      voice.mascot = isRight ? 'donghua_keai' : 'donghua_ku';
    },
    preload: (urls: string[]) => void player.preload(urls),
  });
  return voice;
}

export type PageVoice = ReturnType<typeof usePageVoice>;
