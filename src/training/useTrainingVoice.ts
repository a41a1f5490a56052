import { usePageVoice, type ClipKind } from '@/games/index.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { onHide } from '@/platform/pages/index.ts';
import { voiceVolume } from '@/widgets/sound/volumes.ts';

/** The voice of a training page: what the pupil asks to hear, and how an answer was. Other pages silence it. */
export function useTrainingVoice({ effectVolume = voiceVolume } = {}) {
  const voice = usePageVoice({
    effect: (isRight) => `/static/mp3/train/${isRight ? 'perfect' : 'error'}.mp3`,
    effectVolume,
  });
  onHide(voice.stop);
  return {
    voice,
    /** Says a clip that the pupil tapped; words without one say so. */
    speak: (url: string | undefined, kind: ClipKind) =>
      url ? voice.say(url, kind) : toast('暂无音频资源!!!'),
  };
}
