import { computed, onScopeDispose, ref, watch } from 'vue';
import { $eventBus } from '@/core/events.ts';
import { stored, type SoundKind } from '@/core/stored.ts';
import { getBackgroundMusic } from '@/core/util/index.ts';
import { usePlayer } from '@/platform/audio.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { onHide, onShow } from '@/platform/pages/index.ts';
import { musicVolume } from './volumes.ts';

/** The app's only music player. Pages choose the kind of music, and the settings decide the volume. */
export function useMusicPlayer() {
  stored.set('current_background_voice_type', ''); // may still be set from the last run of the app
  const kind = computed(() => stored.get('current_background_voice_type') ?? '');
  const track = computed(() => getBackgroundMusic(kind.value));
  const volume = computed(() => (stored.get('appEnterBackground') ? 0 : musicVolume(kind.value)));
  const paused = ref(false);
  const audible = computed(() => !paused.value && volume.value > 0);

  const player = usePlayer({
    loop: true,
    volume: () => volume.value,
    onError: () => toast('SrcError，请重试~', { icon: 'error' }),
  });

  watch([audible, track], () => {
    if (!audible.value) player.pause();
    else if (player.playing.value === track.value) player.resume();
    else player.play(track.value);
  });

  $eventBus.use('playMusic', () => (paused.value = false));
  $eventBus.use('pauseMusic', () => (paused.value = true));
  $eventBus.use('stopMusic', () => {
    paused.value = true;
    player.stop();
  });
  $eventBus.use('changeMusic', () => {
    player.stop();
    if (audible.value) player.play(track.value);
  });
}

let current: symbol | undefined;

/** Plays music while this page shows. */
export function useMusic(kind: Exclude<SoundKind, ''>) {
  const me = Symbol(kind);
  const end = () => {
    if (current === me) stored.set('current_background_voice_type', '');
  };
  onShow(() => {
    current = me;
    stored.set('current_background_voice_type', kind);
    $eventBus.emit('playMusic');
  });
  onHide(end);
  onScopeDispose(end); // A page that closes gets no hide event. The page below may already play its own music.
}
