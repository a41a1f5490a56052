import { usePageVoice, type ClipKind } from '@/games/index.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { onHide } from '@/platform/pages/index.ts';
import { voiceVolume } from '@/widgets/sound/volumes.ts';

/**
 * The sounds of a training page: the clips that the pupil asks for, and the verdicts. They stop when another page
 * opens.
 */
export function useTrainingVoice({ effectVolume = voiceVolume } = {}) {
  const voice = usePageVoice({
    effect: (isRight) => `/static/mp3/train/${isRight ? 'perfect' : 'error'}.mp3`,
    effectVolume,
  });
  onHide(voice.stop);
  return {
    voice,
    /** Plays a clip that the pupil has tapped. A missing clip shows a message. */
    speak: (url: string | undefined, kind: ClipKind) =>
      url ? voice.say(url, kind) : toast('暂无音频资源!!!'),
  };
}
