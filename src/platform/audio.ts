import { onScopeDispose, readonly, shallowRef, watchSyncEffect } from 'vue';

interface Options {
  /** From 0 to 1 for the address that sounds; what it reads is followed while the sound runs. */
  volume?: (url: string) => number;
  loop?: boolean;
  /** The sound has become audible. */
  onStart?: (url: string) => void;
  /** The sound has run to its end by itself; one that was stopped or replaced has not ended. */
  onEnd?: (url: string) => void;
  /** The sound could not be fetched or read. */
  onError?: (url: string) => void;
}

/** Browsers refuse sound until the user has touched the page; what they refused then starts with the first touch. */
function onFirstTouch(action: () => void) {
  const signs = ['click', 'keydown'];
  const forget = () => signs.forEach((name) => removeEventListener(name, touched, true));
  const touched = () => {
    forget();
    action();
  };
  signs.forEach((name) => addEventListener(name, touched, true));
  return forget;
}

/** A player for one sound at a time. It falls silent for good with the page or component that made it. */
export function usePlayer({ volume = () => 1, loop = false, onStart, onEnd, onError }: Options = {}) {
  const audio = new Audio();
  audio.loop = loop;
  /** The address that sounds or is about to; empty when nothing does. */
  const playing = shallowRef('');
  /** Clips fetched ahead, by their address. */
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
    audio.volume = level;
    audio.muted = level === 0; // iPhones keep their own volume and heed only this
  });

  // On iPhones a player may sound by itself once a touch has readied it.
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
    /** Starts from the beginning; a sound that still runs makes way. */
    play(url: string) {
      if (over || !url) return;
      pause();
      playing.value = url;
      audio.src = ready.get(url) ?? url;
      void start();
    },
    pause,
    /** Goes on where it was paused. */
    resume: () => void (playing.value && start()),
    stop() {
      pause();
      playing.value = '';
    },
    /** Fetches clips ahead, so that they start at once; one that cannot be fetched is tried again when played. */
    async preload(urls: string[]) {
      await Promise.all(
        urls.map(async (url) => {
          if (ready.has(url)) return;
          const reply = await fetch(url).catch(() => undefined);
          if (!reply?.ok || over) return;
          ready.set(url, URL.createObjectURL(await reply.blob()));
        }),
      );
    },
  };
}
