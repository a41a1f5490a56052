import type { RoomFrame } from '@contract/rooms.ts';
import { askModal } from '@/platform/overlays/modal.ts';
import { anyFrame, stop, valueOf, type FrameRule } from '../room/frames.ts';
import { commonReactions } from '../room/reactions.ts';
import { isOwnSeat, type Room } from '../room/room.ts';
import { phase, seatsOf, tips } from '../room/state.ts';
import { spellingReactions } from '../spelling/reactions.ts';
import { clipOf } from '../voice/clips.ts';
import type { ClipKind } from '../voice/usePageVoice.ts';
import type { Contest } from './contest.ts';

const noWordsText = '未抽到单词数据，无法继续进行比赛，即将结束比赛';
const wordsRanOutText = '单词数据不够，无法继续进行比赛，即将结束比赛';

const wholeNumber = (value: number | string | undefined, otherwise: number) =>
  Math.trunc(Number(value ?? otherwise));

/** How the spelling competition reacts to frames, in rooms and in finals. */
export function contestReactions(room: Room, contest: Contest) {
  const { state, voice } = room;
  const { play, entry, isMine } = contest;
  const common = { ...commonReactions(room), ...spellingReactions(room) };

  function takeWords(frame: RoomFrame) {
    if (!frame._test_wordlist) return undefined;
    play.words = frame._test_wordlist;
    const index = wholeNumber(frame._currentWordIndex, play.index);
    const isPast = index >= play.words.length;
    contest.turnTo(isPast ? index - 1 : index, wholeNumber(frame._round, state.round));
    if (isMine.value) play.canSubmit ||= !isPast;
    return isPast ? stop : undefined;
  }

  function takeTurn(frame: RoomFrame) {
    if (frame._gameStatus) state.gameStatus = frame._gameStatus;
    const index = wholeNumber(frame._currentWordIndex, -1);
    if (index < 0 || index >= play.words.length) return;
    state.ending = undefined;
    contest.turnTo(index);
  }

  function takeSeats(frame: RoomFrame) {
    common.takeSeats(frame);
    if (state.seats.some((seat) => isOwnSeat(room, seat))) play.lastRound = state.round;
    // The page was opened after the player had failed. In the round of the champion word he may have failed just before.
    else if (state.isPlaying && state.seats.length > 1) play.lastRound ??= state.round - 1;
  }

  /** A player who comes back in the middle of a word finds the word as he left it. A new page says the word again. */
  function comeBack({ _inputting_content: typed }: RoomFrame) {
    common.entered();
    if (typed === undefined) return;
    play.shownAnswer = typed;
    const isLost = play.hasSubmitted;
    play.hasSubmitted = state.seats[play.index]?.is_submit === 1;
    if (!isMine.value || play.hasSubmitted) return;
    if (!play.answer && voice.clip !== 'word') repeatWord();
    contest.catchUp(typed);
    if (isLost) contest.handIn();
  }

  function otherAnswered({ _ok_status }: RoomFrame) {
    room.listening.stop();
    play.canSubmit = true;
    if (!room.isPractice) contest.judgeSpeller(_ok_status === 1);
    return stop;
  }

  function showRoundResult(frame: RoomFrame) {
    play.allowInput = false;
    return common.showRoundResult(frame);
  }

  function repeatWord() {
    if (contest.spokenUrl.value) voice.say(contest.spokenUrl.value, 'word');
  }
  function correct({ _word_info: right }: RoomFrame) {
    if (!right?.error_url2) return;
    play.answer = play.shownAnswer = right.word;
    play.allowInput = false;
    state.answerStatus = 'success';
    state.waitingFor = 'pronouncer';
    voice.say(clipOf(right, 'error'));
  }

  return {
    ...common,
    takeWords,
    takeTurn,
    takeSeats,
    comeBack,
    otherAnswered,
    showRoundResult,
    repeatWord,
    correct,
    hint: (kind: ClipKind) => () => {
      if (entry.value) voice.say(clipOf(entry.value, kind), kind);
    },
  };
}

export function contestRules(room: Room, contest: Contest): FrameRule[] {
  const { state } = room;
  const { play, isMine } = contest;
  const common = contestReactions(room, contest);

  function runClock({ _downtime60: passed = 0 }: RoomFrame) {
    state.downtime = Math.max(0, room.game.clock - passed);
    if (state.downtime > 0) {
      state.waitingFor = undefined;
      play.allowInput = !play.hasSubmitted;
      return undefined;
    }
    state.gameStatus = phase.answering;
    play.allowInput = false;
    contest.judgeSpeller(false);
    return stop;
  }

  function sayWord() {
    play.allowInput = false;
    play.canSubmit = isMine.value;
    state.ending = undefined;
    common.repeatWord();
  }

  function fewWords() {
    common.report(tips.fewWords)();
    state.endMatch({ tip: tips.fewWords, leadsTo: 'lobby' });
    return stop;
  }

  function noWords() {
    void askModal({ title: '温馨提示', text: noWordsText }).then(room.back);
    return stop;
  }

  function crown(frame: RoomFrame) {
    state.seats = seatsOf(frame);
    common.crown(state.seats.filter(({ yousheng }) => yousheng));
    return stop;
  }

  return [
    ['要踢的人', common.kicked],
    ['重置时间', common.resetClock],
    ['解散房间', common.dissolved],
    ['离开房间', common.left],
    ['单词不够，无法比赛', fewWords],
    [noWordsText, noWords],
    [wordsRanOutText, common.report(wordsRanOutText)],
    ['比赛结束：冠军出来啦', crown],
    ['#机器人提交答案#', common.otherAnswered],
    ['#其他真人提交答案#', common.otherAnswered],
    ['当前轮次信息展示:true', common.showRoundResult],
    ['当前轮次信息展示:false', common.hideRoundResult],
    // Frames that stop above change neither words nor seats. The rules below find both up to date.
    [anyFrame, common.takeWords],
    [anyFrame, common.takeTurn],
    [anyFrame, common.takeSeats],
    ['#进入房间#', common.comeBack],
    ['#3秒倒计时#', common.countIn],
    ['#60秒倒计时#', runClock],
    ['【个人作答】答题结束', () => void room.listening.stop()],
    ['本轮信息：轮次', common.openRound],
    ['该轮结束', common.endRound],
    ['#比赛结束#', common.endMatch],
    ['submit', () => void (play.canSubmit ||= isMine.value)],
    ['keydown_', (frame) => void (play.shownAnswer += valueOf(frame, 'keydown_'))],
    ['delKey_', (frame) => void (play.shownAnswer = valueOf(frame, 'delKey_'))],
    ['play_word', sayWord],
    ['play_definition', common.hint('definition')],
    ['play_sentence', common.hint('sentence')],
    ['播放错误音频提示start', common.correct],
    ['播放错误音频提示end', common.goOn],
    ['无法分出胜负', common.draw],
    ['题已答完', common.allAnswered],
  ];
}
