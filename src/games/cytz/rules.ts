import type { RoomFrame } from '@contract/rooms.ts';
import { anyFrame, stop, type FrameRule } from '../room/frames.ts';
import { commonReactions } from '../room/reactions.ts';
import { isOwnSeat, judge, type Room } from '../room/room.ts';
import { phase, seatsOf, tips } from '../room/state.ts';
import { spellingReactions } from '../spelling/reactions.ts';
import { clipOf } from '../voice/clips.ts';
import type { ClipKind } from '../voice/usePageVoice.ts';
import type { Origins } from './useOrigins.ts';

const note = '请稍候...';
const failure = '请求轮次答题信息列表异常';

export function originRules(room: Room, origins: Origins): FrameRule[] {
  const { state, voice, user } = room;
  const { play, word } = origins;
  const common = { ...commonReactions(room), ...spellingReactions(room) };

  function endMatch(frame: RoomFrame) {
    state.seats = seatsOf(frame);
    state.endMatch(common.endingFor(frame._best_user_list));
    return stop;
  }
  const wait = (tip: string) => () => {
    room.listening.stop();
    state.endRound(tip, note);
  };

  function takeRound(frame: RoomFrame) {
    if (frame._gameStatus) state.gameStatus = frame._gameStatus;
    if (!frame._test_wordlist) return;
    play.words = frame._test_wordlist;
    const round = Math.min(Number(frame._round ?? 1), play.words.length);
    if (round === state.round && play.index === round - 1) return;
    Object.assign(play, { index: round - 1, answer: '', isOpen: false, hasSubmitted: false });
    Object.assign(state, { round, answerStatus: undefined });
  }

  /**
   * A player who comes back goes on spelling. Letters and an answer that were lost are sent again. A new page says the
   * word again.
   */
  function comeBack({ content, _inputting_content: typed }: RoomFrame) {
    common.entered();
    const own = state.seats.find((seat) => isOwnSeat(room, seat));
    if (typed === undefined || !own || content.split('-')[1] !== String(user.id)) return;
    for (const letter of play.answer.slice(typed.length))
      room.send('点击字母按键', state.downtime, word.value!.word, letter);
    if (!play.answer && !own.is_submit) say('reading');
    play.answer ||= own.answer || typed;
    if (own.is_submit) play.hasSubmitted = true;
    else if (play.hasSubmitted) origins.handIn();
  }

  /**
   * The verdict on another player is only a sound, and never interrupts a clip or the player's own verdict. The mascot
   * reacts only to the player himself.
   */
  function otherAnswered({ _ok_status }: RoomFrame) {
    const idle = 'donghua_daiji';
    if (room.isPractice || voice.clip || voice.mascot !== idle) return stop;
    voice.judge(_ok_status === 1);
    voice.mascot = idle;
    return stop;
  }

  function runClock({ _downtime30: passed = 0 }: RoomFrame) {
    state.downtime = Math.max(0, room.game.clock - passed);
    state.waitingFor = undefined;
    play.isOpen = state.downtime > 0;
    if (play.isOpen) return undefined;
    state.gameStatus = phase.answering;
    if (!play.hasSubmitted) judge(room, false);
    return stop;
  }

  const say = (kind: ClipKind | 'reading') => {
    if (word.value) voice.say(clipOf(word.value, kind), kind === 'reading' ? 'word' : kind);
  };
  function sayWord() {
    state.ending = undefined;
    play.isOpen = false;
    say('reading');
  }
  function openWord() {
    state.ending = undefined;
    state.waitingFor = undefined;
    play.isOpen = true;
  }

  function correct({ _word_info: right }: RoomFrame) {
    if (!right) return;
    room.listening.stop();
    play.answer = right.word;
    state.answerStatus = 'success';
    state.waitingFor = 'pronouncer';
    voice.say(clipOf(right, 'error'));
  }

  return [
    [anyFrame, () => (state.hasEnded ? stop : undefined)],
    ['要踢的人', common.kicked],
    ['重置时间', common.resetClock],
    ['解散房间', common.dissolved],
    ['离开房间', common.left],
    [failure, common.report(failure)],
    ['#比赛统计#', endMatch],
    [['#机器人提交答案#', '#其他真人提交答案#'], otherAnswered],
    ['当前轮次信息展示:true', common.showRoundResult],
    ['当前轮次信息展示:false', common.hideRoundResult],
    // Frames that stop above change neither words nor seats. The rules below find both up to date.
    [anyFrame, takeRound],
    [anyFrame, common.takeSeats],
    ['#进入房间#', comeBack],
    ['#3秒倒计时#', common.countIn],
    ['#30秒倒计时#', runClock],
    ['【个人作答】答题结束', () => void room.listening.stop()],
    ['本轮信息：轮次', common.openRound],
    ['该轮结束', wait(tips.roundOver)],
    ['#比赛结束#', wait(tips.done)],
    ['submit', () => void (play.hasSubmitted = true)],
    ['play_word#start', sayWord],
    ['play_word#end', openWord],
    ['play_definition', () => say('definition')],
    ['play_sentence', () => say('sentence')],
    ['播放错误音频提示start', correct],
    ['播放错误音频提示end', common.goOn],
    ['无法分出胜负', common.draw],
    ['题已答完', common.allAnswered],
  ];
}
