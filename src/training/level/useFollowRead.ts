import { onScopeDispose, reactive } from 'vue';
import { passMark, type TrainingWord } from '@contract/records/training.ts';
import type { Numeric } from '@contract/records/room.ts';
import { $http } from '@/core/http.ts';
import { takeToBase64 } from '@/core/recognition.ts';
import { permissions } from '@/platform/bridges/permissions.ts';
import { noMicrophone, recorder } from '@/platform/bridges/recorder.ts';
import { askModal } from '@/platform/overlays/modal.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { useTimers, type Stop } from '@/platform/timers.ts';

const longestTake = 10_000;
const skipAfter = 2000;
const unheard = '没有录到声音，请再读一次';

/** The word that is read aloud, and the play to which the reading belongs. */
export interface Reading {
  word: TrainingWord;
  playId: Numeric;
}

interface Options {
  /** The word that the pupil is about to read. */
  current: () => Reading | undefined;
  /**
   * Stops all sounds of the page, including one that is about to start. They would be recorded and scored as the
   * pupil's voice.
   */
  hush: () => void;
  /** Shows the verdict. It makes no sound if nothing was recorded. */
  feel: (isRight: boolean, isAudible: boolean) => void;
  /** Reports a passed reading to the server. */
  report: (reading: Reading, followUrl: string, score: number) => void;
  /** Whether the pupil can skip a reading that was heard and failed. He can always skip one that was not heard. */
  maySkip: boolean;
}

/**
 * Reads a word aloud: the reading is recorded, stored and scored. A pupil who passes goes on to the drill of the word,
 * after which the page calls `finish`.
 */
export function useFollowRead({ current, hush, feel, report, maySkip }: Options) {
  const { after, every } = useTimers();
  recorder.prepare();
  let take: Uint8Array[] = [];
  let reading: Reading | undefined;
  let endTake: Stop | undefined;
  let stopWaves: Stop | undefined;
  let hasMicrophone = true;

  const state = reactive({
    step: 'read' as 'read' | 'busy' | 'drill',
    isRecording: false,
    /** True while the recording is being stored and scored. */
    isSent: false,
    /** The height of the waves during a recording, from 0 to 100. */
    level: 0,
    /**
     * False from the first reading of a word to the end of its drill. Meanwhile the pupil cannot go to another word.
     */
    mayLeave: true,
    /** True when the pupil may skip the reading. This stays true until he does. */
    canSkip: false,
  });

  async function start() {
    reading = current();
    if (state.step !== 'read' || !reading) return;
    Object.assign(state, { step: 'busy', mayLeave: false });
    hush();
    const pieces: Uint8Array[] = (take = []);
    const begun = await recorder.start((piece) => pieces.push(piece));
    if (begun === 'refused') return askForMicrophone();
    if (begun === 'missing') return goAround();
    if (begun === 'failed') return fail();
    state.isRecording = true;
    stopWaves = every(200, () => (state.level = Math.random() * 100));
    endTake = after(longestTake, () => void stop());
  }

  const offerSkip = () => after(skipAfter, () => (state.canSkip = true));

  async function askForMicrophone() {
    finish();
    offerSkip();
    const question = { title: '提示', text: '使用该功能需要您开启麦克风权限，是否去开启？' };
    if (await askModal({ ...question, confirm: '去开启', cancel: '取消' })) await permissions.openSettings();
  }

  /** This device has no microphone. From now on each word can be skipped at once. */
  function goAround() {
    finish();
    hasMicrophone = false;
    state.canSkip = true;
    toast(`${noMicrophone}，可以跳过跟读`);
  }

  /** Nothing was recorded, so the pupil has to try again. */
  function fail() {
    state.step = 'read';
    offerSkip();
    feel(false, false);
    toast(unheard);
  }

  async function stop() {
    if (!state.isRecording) return;
    endTake?.();
    stopWaves?.();
    Object.assign(state, { isRecording: false, level: 0 });
    await recorder.stop();
    if (take.length === 0) return fail();
    state.isSent = true;
    try {
      await score(reading!);
    } finally {
      state.isSent = false;
      if (state.step === 'busy') {
        state.step = 'read'; // the server could not score the recording
        offerSkip();
      }
    }
  }

  async function score(read: Reading) {
    const { word } = read.word;
    const saved = await $http.ajax_save_mp3({ base64: await takeToBase64(take) });
    if (saved.code !== 200) return toast(saved.msg);
    const scored = await $http.word_test({ word, audio_data: saved.data });
    if (scored.code !== 200) return toast(scored.msg);
    const isPassed = scored.data.score >= passMark;
    state.step = isPassed ? 'drill' : 'read';
    feel(isPassed, true);
    if (isPassed) return report(read, saved.data, scored.data.score);
    const isHeard = scored.data.score > 0;
    if (!isHeard) toast(unheard);
    if (maySkip || !isHeard) offerSkip();
    return undefined;
  }

  /** Lets the pupil read the next word, or this one again. */
  function finish() {
    Object.assign(state, { step: 'read', mayLeave: true });
  }

  onScopeDispose(() => void recorder.stop());

  return {
    state,
    start,
    stop,
    finish,
    skip: () => Object.assign(state, { step: 'drill', mayLeave: false, canSkip: !hasMicrophone }),
  };
}
