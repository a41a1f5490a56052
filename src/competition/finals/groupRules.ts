import type { RefereeStatusMessage } from '@contract/finals.ts';
import { clipOf, type ClipKind, type PageVoice } from '@/games/index.ts';
import { readJson } from '@/platform/pages/index.ts';
import { clipCodes, type GroupKind } from './groupKinds.ts';
import type { GroupState } from './groupState.ts';

/** The state and the functions that the frames of a group match change or call. */
export interface GroupPorts {
  kind: GroupKind;
  groupId: number;
  state: GroupState;
  voice: PageVoice;
  /** Loads the record again. */
  refresh: () => void;
  finish: () => void;
}

const clipKinds = Object.keys(clipCodes) as ClipKind[];

/** Applies one frame. A frame can contain several codes, and all of them are applied, in this order. */
export function followFrame(ports: GroupPorts, frame: RefereeStatusMessage, isReplayed = false) {
  const { kind, groupId, state, voice, refresh, finish } = ports;
  const { content = '', game_status, downtime = 0, total_second = 0, _word_info: told } = frame;
  const p = kind.type;
  const has = (code: string) => content.includes(code);
  const heard = () => void (state.isSpeaking = false);

  const wasReady = state.phase === 'USER_PREPARE';
  if (game_status) state.enter(game_status);
  // Players who were not asked see the right spelling.
  if (game_status === 'RESULT' && told && !content) state.answer = told.word;
  if (!content) return;

  const isCalledUp = has('ryjfs_group_prepare') || has(`${p}_user_prepare`);
  if (!isReplayed && (isCalledUp || has(`${p}_start_answer`))) {
    if (isCalledUp || !wasReady) state.forgetWord();
    refresh(); // repeated when the clock starts, because the first response may have been lost
  }
  if (has('prepare_downtime')) state.readyIn = downtime;
  if (has(`${p}_start_answer`)) state.readyIn = 0;
  if (has('answer_downtime')) {
    state.seconds = downtime;
    state.percentage = Math.trunc((downtime / total_second) * 100);
    heard(); // the clock runs, so players can answer even if a clip is late
  }
  if (has(`${p}_current_round_done`)) state.hasRoundEnded = true;
  if (has('结束比赛')) return finish();

  const say = (clip: ClipKind) => {
    state.asked = undefined;
    if (!state.word) return;
    const source = { word: state.word, word_audio: state.audio };
    voice.say(clipOf(source, clip === 'word' ? kind.says : clip), clip, heard);
  };
  const isNewWord = content === `${p}_play_word`;
  const isForUs =
    frame.group_id === groupId && readJson<{ answer_status?: number }>(frame.playItem)?.answer_status === 2;
  const isRead = (code: string) => kind.isTogether && has(code) && isForUs;
  if (isNewWord || isRead('WORD_REFEREE')) {
    state.hasRoundEnded = false;
    state.isSpeaking = !kind.isTogether || !isNewWord;
    say('word');
  }
  for (const clip of clipKinds) {
    const [code, refereeCode] = clipCodes[clip];
    if (has(`${p}_${code}`) || (clip !== 'word' && isRead(refereeCode))) say(clip);
  }

  if (has('播放错误音频提示start') && told?.error_url2) {
    Object.assign(state, { answer: told.word, verdict: 'success', isSpeaking: true });
    const audio = kind.isTogether ? undefined : told.word_audio;
    voice.say(clipOf({ word: told.word, word_audio: audio }, 'error'), undefined, heard);
  }
  if (has('播放错误音频提示end') || has('播放正确音频提示end')) {
    Object.assign(state, { isSpeaking: false, answer: '', tiles: [], verdict: undefined });
    state.resetClock();
  }
}
