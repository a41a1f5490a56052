import { onScopeDispose, readonly, shallowRef, watchSyncEffect } from 'vue';
import { platform } from './device.ts';

interface Options {
  /** The volume of a URL, from 0 to 1. It is reactive: the volume changes while the sound plays. */
  volume?: (url: string) => number;
  loop?: boolean;
  /** The sound has become audible. */
  onStart?: (url: string) => void;
  /** The sound has ended by itself. Not called when it was stopped or replaced. */
  onEnd?: (url: string) => void;
  /** The sound could not be fetched or read. */
  onError?: (url: string) => void;
}

/** The events that count as a touch. */
const signs = ['click', 'keydown'];

const onEachTouch = (action: () => void) => signs.forEach((name) => addEventListener(name, action, true));

/** Browsers refuse sound until the user has touched the page. This runs the action at the first touch. */
function onFirstTouch(action: () => void) {
  const forget = () => signs.forEach((name) => removeEventListener(name, touched, true));
  const touched = () => {
    forget();
    action();
  };
  signs.forEach((name) => addEventListener(name, touched, true));
  return forget;
}

/** Elements for the players of pages that open without a touch, such as a match after the hall. */
const unlocked: HTMLAudioElement[] = [];
/** The five games of a stage open one after the other, and each page has up to three players. */
const enough = 15;

/** Safari starts an element without a touch only if its `load` was called during an earlier touch. */
export const unlockPlayers = () =>
  onEachTouch(() => {
    while (unlocked.length < enough) {
      const audio = new Audio();
      audio.load();
      unlocked.push(audio);
    }
  });

/** iPhones and iPads ignore the volume of an element, but they obey a gain. Returns a function that sets it. */
function gainOf(audio: HTMLAudioElement) {
  let context: AudioContext;
  try {
    context = new AudioContext();
  } catch {
    return undefined; // in lockdown mode there is none, and the music plays at full volume
  }
  const node = context.createGain();
  context.createMediaElementSource(audio).connect(node).connect(context.destination);
  // A running context uses the battery even if it plays nothing.
  const follow = () => void (node.gain.value > 0 ? context.resume() : context.suspend());
  onEachTouch(follow); // the context is silent until the first touch, and again after a phone call
  return (level: number) => {
    node.gain.value = level;
    follow();
  };
}

/** Plays one sound at a time. It stops for good when the page or component that created it is unmounted. */
export function usePlayer({ volume = () => 1, loop = false, onStart, onEnd, onError }: Options = {}) {
  const audio = unlocked.pop() ?? new Audio();
  audio.loop = loop;
  // Only for the music, which would drown the words. The app has one music player, and so one context.
  const setGain = loop && platform.isIOS ? gainOf(audio) : undefined;
  /** The URL that is playing or about to play, or empty. */
  const playing = shallowRef('');
  /** Preloaded clips: blob URLs by their original URLs. */
  const ready = new Map<string, string>();
  let over = false;
  let forgetTouch: (() => void) | undefined;

  function finish(tell?: (url: string) => void) {
    const url = playing.value;
    if (!url) return;
    playing.value = '';
    tell?.(url);
  }

  async function start() {
    const url = playing.value;
    try {
      await audio.play();
    } catch (problem) {
      if (url !== playing.value) return; // stopped or replaced in the meantime
      if ((problem as Error).name === 'NotAllowedError') forgetTouch = onFirstTouch(() => void start());
      else if ((problem as Error).name !== 'AbortError') finish(onError);
    }
  }

  function pause() {
    forgetTouch?.();
    audio.pause();
  }

  audio.addEventListener('playing', () => playing.value && onStart?.(playing.value));
  audio.addEventListener('ended', () => finish(onEnd));
  audio.addEventListener('error', () => finish(onError));
  watchSyncEffect(() => {
    const level = playing.value ? Math.min(1, Math.max(0, volume(playing.value))) : 0;
    if (setGain) setGain(level);
    else audio.volume = level;
    audio.muted = level === 0; // iPhones ignore `volume` and obey only `muted`
  });

  // Unlocks a player that was created before the first touch.
  const forgetReadying = onFirstTouch(() => playing.value || audio.load());

  onScopeDispose(() => {
    over = true;
    forgetReadying();
    pause();
    playing.value = '';
    audio.removeAttribute('src');
    for (const clip of ready.values()) URL.revokeObjectURL(clip);
  });

  return {
    playing: readonly(playing),
    /** Starts from the beginning and replaces a sound that is still playing. */
    play(url: string) {
      if (over || !url) return;
      pause();
      playing.value = url;
      audio.src = ready.get(url) ?? url;
      void start();
    },
    pause,
    /** Continues after `pause`. */
    resume: () => void (playing.value && start()),
    stop() {
      pause();
      playing.value = '';
    },
    /**
     * Downloads clips so that they start without delay. A clip that cannot be downloaded is requested again
     * when played.
     */
    async preload(urls: string[]) {
      await Promise.all(
        urls.map(async (url) => {
          if (ready.has(url)) return;
          const reply = await fetch(url).catch(() => undefined);
          const clip = reply?.ok && (await reply.blob().catch(() => undefined));
          if (clip && !over) ready.set(url, URL.createObjectURL(clip));
        }),
      );
    },
  };
}
