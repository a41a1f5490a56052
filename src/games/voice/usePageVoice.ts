import { reactive } from 'vue';
import { usePlayer } from '@/platform/audio.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { useTimers, type Stop } from '@/platform/timers.ts';
import type { MascotState } from '@/mascot/index.ts';
import { effectsVolume, voiceVolume } from '@/widgets/sound/volumes.ts';

/** What a player can ask to hear of a word. */
export type ClipKind = 'word' | 'definition' | 'sentence' | 'part_of_speech';

/** A moment of silence between two sounds, so that each is heard for itself. */
const beforeClip = 500;
const beforeEffect = 100;
const afterSilence = 10;
const afterTrouble = 1000;

interface Options {
  /** The sound for a right or a wrong answer, asked for afresh each time: it may grow with a row of right ones. */
  effect?: (isRight: boolean) => string;
  /** How loud that sound is, from 0 to 1. */
  effectVolume?: () => number;
  /** A clip could not be played: nobody should wait for its end. */
  onTrouble?: () => void;
}

/**
 * The one voice of a page where answers are given: words and their hints, and the sounds for right and wrong. The
 * mascot speaks and feels along. A new sound takes the place of the last one.
 */
export function usePageVoice({
  effect = (isRight) => `/static/mp3/${isRight ? 'correct' : 'error'}.mp3`,
  effectVolume = effectsVolume,
  onTrouble,
}: Options = {}) {
  const { after } = useTimers();
  let callOff: Stop | undefined;
  let whenHeard: (() => void) | undefined;
  /** What sounds is an answer's effect, and nothing that somebody says. */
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
    /** The hint that is playing, or about to. */
    clip: undefined as ClipKind | undefined,
    stop,
    /**
     * Says something; hints have a kind, by which their button shows that they are playing. `onHeard` runs once it was
     * heard to its end, and not when something else took its place.
     */
    say(url: string, kind?: ClipKind, onHeard?: () => void, pause = beforeClip) {
      play(url, { as: 'clip', pause });
      voice.clip = kind;
      whenHeard = onHeard;
    },
    /** What an answer feels like. `onHeard` runs when its sound is over, also when there was none to hear. */
    judge(isRight: boolean, onHeard?: () => void) {
      play(effect(isRight), { as: 'effect', pause: beforeEffect });
      voice.mascot = isRight ? 'donghua_keai' : 'donghua_ku';
      whenHeard = onHeard;
    },
    preload: (urls: string[]) => void player.preload(urls),
  });
  // An answer can be given while the network is gone. `effect` may read what the page sets up after its voice.
  after(0, () => voice.preload([effect(true), effect(false)]));
  return voice;
}

export type PageVoice = ReturnType<typeof usePageVoice>;
