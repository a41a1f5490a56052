import { reactive } from 'vue';
import { usePlayer } from '@/platform/audio.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { useTimers, type Stop } from '@/platform/timers.ts';
import type { MascotState } from '@/mascot/index.ts';
import { effectsVolume, voiceVolume } from '@/widgets/sound/volumes.ts';

/** The clips of a word that a player can ask for. */
export type ClipKind = 'word' | 'definition' | 'sentence' | 'part_of_speech';

/** Milliseconds of silence between two sounds, so that each is heard separately. */
const beforeClip = 500;
const beforeEffect = 100;
const afterSilence = 10;
const afterTrouble = 1000;

interface Options {
  /**
   * The sound for a right or a wrong answer. It is read for each answer, because it may change after several right
   * ones.
   */
  effect?: (isRight: boolean) => string;
  /** The volume of that sound, from 0 to 1. */
  effectVolume?: () => number;
  /** Called when a clip could not be played, so that the page does not wait for its end. */
  onTrouble?: () => void;
}

/**
 * The sounds of a page with questions: words, hints, and the sounds for right and wrong. The mascot speaks and reacts.
 * A new sound replaces the last one.
 */
export function usePageVoice({
  effect = (isRight) => `/static/mp3/${isRight ? 'correct' : 'error'}.mp3`,
  effectVolume = effectsVolume,
  onTrouble,
}: Options = {}) {
  const { after } = useTimers();
  let callOff: Stop | undefined;
  let whenHeard: (() => void) | undefined;
  /** True while the sound for an answer plays, and not a spoken clip. */
  let isEffect = false;

  const rest = () => {
    whenHeard = undefined;
    voice.clip = undefined;
    voice.mascot = 'donghua_daiji';
  };
  function finish() {
    const next = whenHeard;
    rest();
    next?.();
  }
  const player = usePlayer({
    volume: () => (isEffect ? effectVolume() : voiceVolume()),
    onStart: () => !isEffect && (voice.mascot = 'donghua_shuohua'),
    onEnd: finish,
    onError() {
      toast('SrcError，请重试~', { icon: 'error' });
      if (isEffect) return finish();
      rest();
      if (onTrouble) after(afterTrouble, onTrouble);
    },
  });

  function stop() {
    callOff?.();
    player.stop();
    rest();
  }

  function play(url: string, { as, pause }: { as: 'effect' | 'clip'; pause: number }) {
    const isSilent = !player.playing.value;
    stop();
    isEffect = as === 'effect';
    callOff = after(isSilent ? afterSilence : pause, () => player.play(url));
  }

  const voice = reactive({
    mascot: 'donghua_daiji' as MascotState,
    /** The hint that is playing or about to play. */
    clip: undefined as ClipKind | undefined,
    stop,
    /**
     * Plays a clip. Hints have a `kind`, so that their button can show that they are playing. `onHeard` runs when the
     * clip has ended, but not when another sound has replaced it.
     */
    say(url: string, kind?: ClipKind, onHeard?: () => void, pause = beforeClip) {
      play(url, { as: 'clip', pause });
      voice.clip = kind;
      whenHeard = onHeard;
    },
    /** Plays the sound for an answer. `onHeard` runs after it, even if it could not be played. */
    judge(isRight: boolean, onHeard?: () => void) {
      play(effect(isRight), { as: 'effect', pause: beforeEffect });
      voice.mascot = isRight ? 'donghua_keai' : 'donghua_ku';
      whenHeard = onHeard;
    },
    preload: (urls: string[]) => void player.preload(urls),
  });
  // Loaded in advance, because an answer can be given while the network is lost. The delay lets `effect` read values
  // that the page sets up after its voice.
  after(0, () => voice.preload([effect(true), effect(false)]));
  return voice;
}

export type PageVoice = ReturnType<typeof usePageVoice>;
