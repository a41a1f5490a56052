import type { RoomFrame, RoomTag, SeatInfo } from '@contract/rooms.ts';
import { anyFrame, stop, type FrameRule } from '../room/frames.ts';
import { commonReactions } from '../room/reactions.ts';
import { judge, type Room } from '../room/room.ts';
import { phase, tips } from '../room/state.ts';
import { clipOf } from '../voice/clips.ts';
import type { ClipKind } from '../voice/usePageVoice.ts';
import type { Rounds } from './useRounds.ts';

/** The rules that a game adds to those of all games in rounds. */
export interface OwnRules {
  /** Rules for clues, which come before all others. */
  clues?: FrameRule[];
  /** Rules that come after those for the countdown to the buzz. */
  countdown?: FrameRule[];
  /** Rules for answers. */
  answers?: FrameRule[];
  /** The address of a clip for the current item. Without this function it is a clip of the item's word. */
  clipUrl?: (kind: ClipKind) => string | undefined;
  /** The tags that end the match, and whether they count only in the last round. */
  endings?: readonly RoomTag[];
  endsInLastRound?: true;
  /** The score that decides the match. Usually it is the number of right answers. */
  scoreOf?: (seat: SeatInfo) => number | undefined;
}

/** The rules of all games in rounds. They always have this order. */
export function roundRules(room: Room, round: Rounds, game: OwnRules = {}): FrameRule[] {
  const { state, voice } = room;
  const common = commonReactions(room);
  const { clues = [], countdown = [], answers = [] } = game;
  const { endings = ['#比赛结束#'], scoreOf = ({ yes_num }: SeatInfo) => yes_num } = game;
  const beforeBuzz = `#${round.clock}秒前3秒倒计时` as const;

  /** A frame that names the round carries the whole state of the round. */
  function takeRound(frame: RoomFrame) {
    if (frame._gameStatus) state.gameStatus = frame._gameStatus;
    common.takeSeats(frame);
    if (frame._round === undefined) return;
    const isNew = (field: '_round' | '_user_group_id' | '_turn') => frame[field] !== round.now[field];
    if (isNew('_round')) state.message = '';
    if (isNew('_round') || isNew('_user_group_id') || isNew('_turn')) {
      state.answerStatus = undefined;
      round.beginTurn();
    }
    state.round = Number(frame._round);
    if (frame._note && frame._note !== round.now._note) state.message = frame._note;
    round.now = frame;
    round.answer = frame._inputting_content ?? '';
  }

  /**
   * Letters and an answer that were lost with the connection are sent again. The server counts one answer per turn. When
   * the player opens a second page, nothing is lost on this one, and its last letters may still be on their way.
   */
  function comeBack() {
    const { isBehind } = state;
    common.entered();
    round.buzzIn = undefined;
    if (!isBehind) return;
    round.catchUp();
    if (round.hasSubmitted) round.submit();
  }

  const say = (kind: ClipKind) => {
    const url = game.clipUrl ? game.clipUrl(kind) : round.item && clipOf(round.item, kind);
    if (url) voice.say(url, kind);
  };

  function countToBuzz({ _downtime3 = 0 }: RoomFrame) {
    round.buzzIn = 4 - _downtime3;
    state.waitingFor = undefined;
  }
  function openBuzz() {
    round.buzzIn = undefined;
    state.waitingFor = undefined;
  }

  function endMatch(frame: RoomFrame) {
    const rounds = frame._test_wordlist?.length;
    if (game.endsInLastRound && Number(frame._round) !== rounds) return undefined;
    const scores = state.seats.map((seat) => Number(scoreOf(seat) ?? 0));
    const best = Math.max(0, ...scores);
    common.crown(state.seats.filter((_, place) => best > 0 && scores[place] === best));
    return stop;
  }

  function otherAnswered({ _ok_status }: RoomFrame) {
    if (!room.isPractice) judge(room, _ok_status === 1);
    return stop;
  }

  /** No player has found the right answer, so all players hear and see it now. */
  function correct({ _word_info: right }: RoomFrame) {
    if (!right?.error_url2) return judge(room, false);
    round.answer = right.word;
    state.answerStatus = 'success';
    state.waitingFor = 'pronouncer';
    state.message = ''; // the message said who had a chance to answer
    return voice.say(right.error_url2);
  }

  function countUp() {
    state.endRound(tips.roundDone);
    return stop;
  }

  function clearAnswer() {
    round.answer = '';
    state.answerStatus = undefined;
    state.message = '';
    room.listening.stop();
  }

  function runClock(frame: RoomFrame) {
    if (state.waitingFor !== 'result') state.waitingFor = undefined;
    state.downtime = Math.max(0, room.game.clock - (frame[`_downtime${round.clock}`] ?? 0));
    if (state.downtime === 0) state.gameStatus = phase.answering;
  }

  function resetClock() {
    state.downtime = room.game.clock;
    return stop;
  }

  function wholeWord({ _ok_status }: RoomFrame) {
    if (!room.isPractice && _ok_status === 1) judge(room, true);
  }

  /** The result of one letter, or of a letter that was not given in time. Practice has no sounds for letters. */
  function oneLetter({ content, _ok_status }: RoomFrame) {
    const isMissing = content.includes('未拼写');
    const isComplete = round.answer === round.item?.word;
    if (isMissing) judge(room, false);
    else if (!room.isPractice) judge(room, isComplete || _ok_status === 1);
    if (isMissing || (isComplete && !room.isPractice)) return stop;
    return undefined;
  }

  /** The first wrong letter gives the other player a chance. The tag is followed by "-user-given-0-wanted". */
  function passChance({ content }: RoomFrame) {
    const parts = content.split('-');
    if (parts.length <= 4 || parts[3] !== '0') return;
    state.message = round.isMine ? '您已答错，对方获得全拼机会！' : '对方拼错，您获得此次全拼机会！';
  }

  function leadOn() {
    voice.stop();
    state.answerStatus = undefined;
    state.downtime = room.game.clock;
    state.waitingFor = undefined;
  }

  const failure = '请求轮次答题信息列表异常';

  return [
    [anyFrame, takeRound], // the rules below read the new round
    ...clues,
    // The tag at the end of the countdown contains the tag of the countdown.
    [['#抢答前的3秒倒计时#', beforeBuzz], countToBuzz],
    [['重新抢答', `${beforeBuzz}end`], openBuzz],
    ...countdown,
    ...answers,
    ['要踢的人', common.kicked],
    ['重置时间', resetClock],
    ['解散房间', common.dissolved],
    ['离开房间', common.left],
    [failure, common.report(failure)],
    [endings, endMatch],
    ['机器人单词全拼', () => void (state.answerStatus = undefined)],
    ['本轮数据统计中', countUp],
    [['#机器人提交答案#', '#其他真人提交答案#'], otherAnswered],
    ['当前轮次信息展示:true', common.showRoundResult],
    ['当前轮次信息展示:false', common.hideRoundResult],
    ['#进入房间#', comeBack],
    ['播放错误音频提示start', correct],
    ['播放错误音频提示end', clearAnswer],
    ['播放错误音频提示end', common.goOn],
    [['#比赛进行中#', '#进入房间#'], runClock],
    ['本轮信息：轮次', () => void (state.ending = undefined)],
    ['该轮结束', clearAnswer],
    ['完成比赛', () => state.endMatch()],
    [['play_word', 'play_pinyin'], () => say('word')],
    ['play_definition', () => say('definition')],
    ['play_sentence', () => say('sentence')],
    ['#单词整拼公布#', wholeWord],
    ['#字母单拼结果#', oneLetter],
    ['#播放第一遍word#', () => void (state.waitingFor = 'pronouncer')],
    ['#播放第一遍#', () => void (state.message = '')],
    // A miss and its letter arrive in one frame, and this message replaces the one from `answers`. Frames about missing
    // letters have stopped above.
    ['#字母单拼结果#', passChance],
    ['#3秒倒计时#', common.countIn],
    ['#4秒倒计时#', ({ _downtime4 = 0 }) => void (state.nextRoundIn = 4 - _downtime4)],
    ['#即将切换至下一轮start#', leadOn],
    ['#即将切换至下一轮end#', () => void (state.nextRoundIn = undefined)],
  ];
}
