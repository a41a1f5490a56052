import { ref } from 'vue';
import type { RankedSeat } from '@contract/records/final.ts';
import type { RoomFrame, TestWord } from '@contract/rooms.ts';
import { $http } from '@/core/http.ts';
import { $sockets } from '@/core/settings.ts';
import { stored } from '@/core/stored.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { useTimers, type Stop } from '@/platform/timers.ts';
import { anyFrame, stop, type FrameRule } from '../room/frames.ts';
import { isOwnSeat, type Room } from '../room/room.ts';
import { phase, tips } from '../room/state.ts';
import type { Venue } from '../room/venue.ts';
import { useContest, type Contest } from './contest.ts';
import { contestReactions } from './rules.ts';

/** Finals are played on the match server, which sends each page only the frames for that page. */
export const finals: Omit<Venue, 'askGroup'> = {
  address: (user, group) =>
    user.id && group.id
      ? `${$sockets.matches}?from=app&type=gameStatus&token=${stored.get('TOKEN_QM')}&user_id=${user.id}&group_id=${group.id}`
      : undefined,
  heart: () => 'wzzbs_game',
  hears: ({ content }) => content !== undefined,
  askValid: (query) => $http.getGroupValidStatusAI(query),
  askConfig: (query) => $http.getGameConfigInfoAI(query),
  keepsSeats: true,
  leadsBack: 2, // skips the entry page
};

/** Short enough that no second appears late. */
const tickEvery = 200;

/** Counts down to a moment that the server names, by the server's clock. */
function useDeadline({ state }: Room, onTimeUp: () => void) {
  const { every } = useTimers();
  let endsAt = 0;
  let callOff: Stop | undefined;

  function tick() {
    state.downtime = Math.max(0, Math.ceil(endsAt - Date.now() / 1000 - 0.05));
    if (state.downtime > 0) return;
    callOff?.();
    onTimeUp();
  }
  return {
    run({ time_plus_60 = 0, server_time }: RoomFrame) {
      const now = Date.now() / 1000;
      endsAt = time_plus_60 + now - (server_time ?? now);
      callOff?.();
      callOff = every(tickEvery, tick);
      tick();
    },
    stop: () => callOff?.(),
  };
}

/** Reads the submitted answer from an entry of the form "seconds left:word:answer:index". */
function answerOf({ spell_record }: Partial<TestWord> = {}) {
  const [submitted] = JSON.parse(spell_record ?? '[]') as string[];
  return submitted?.split(':')[2];
}

/** The spelling competition as the last match of an event. Each page runs the countdown by itself. */
export function useChampionship(room: Room) {
  const contest = useContest(room, { tellsWhole: true });
  const { play, isMine } = contest;
  const clock = useDeadline(room, () => {
    room.state.gameStatus = phase.answering;
    if (isMine.value && play.answer) contest.submit();
    play.allowInput = false;
  });
  function submit() {
    contest.submit();
    if (play.hasSubmitted) clock.stop();
  }
  const roundName = ref('');
  const nameRound: FrameRule = [
    anyFrame,
    ({ _round_tag_name }) => void (roundName.value = _round_tag_name ?? roundName.value),
  ];
  return { ...contest, submit, roundName, rules: [nameRound, ...championshipRules(room, contest, clock)] };
}

function championshipRules(room: Room, contest: Contest, clock: ReturnType<typeof useDeadline>): FrameRule[] {
  const { state, voice } = room;
  const { play, entry, isMine } = contest;
  const common = contestReactions(room, contest);
  /** True while the right word is shown, until the next word begins. */
  let isSolved = false;

  function takeTyped({ _inputting_content = '' }: RoomFrame) {
    if (!isSolved) play.shownAnswer = _inputting_content;
  }

  /** Also runs when a player comes back in the middle of a word, and when the match goes on after a pause. */
  function runClock(frame: RoomFrame) {
    if (!frame.time_plus_60 || state.gameStatus !== phase.answering) return;
    state.waitingFor = undefined;
    if (isMine.value && play.hasSubmitted) return;
    play.allowInput = true;
    clock.run(frame);
  }

  function stopClock() {
    clock.stop();
    play.allowInput = false;
  }

  function beginWord() {
    isSolved = false;
    stopClock();
    Object.assign(play, { answer: '', shownAnswer: '', hasSubmitted: false });
    Object.assign(state, { ending: undefined, answerStatus: undefined });
    common.resetClock();
  }

  function sayWord() {
    state.ending = undefined;
    play.canSubmit = isMine.value;
    common.repeatWord();
  }

  function sayPartOfSpeech({ data }: RoomFrame) {
    if (typeof data === 'string') voice.say(data, 'part_of_speech');
    else common.hint('part_of_speech')();
  }

  function correct(frame: RoomFrame) {
    if (!frame._word_info?.error_url2) return;
    stopClock();
    isSolved = true;
    common.correct(frame);
  }

  function takeRuling({ content, data }: RoomFrame) {
    const { user_id } = data as { user_id: number };
    if (user_id === entry.value?.user_id) stopClock();
    const name = state.seats.find((seat) => seat.user_id === user_id)?.username;
    if (name) toast(`裁判判定：${name}${content.includes('UNPROMOTED_REFEREE') ? '淘汰' : '晋级'}`);
  }

  function otherAnswered(frame: RoomFrame) {
    stopClock();
    return common.otherAnswered(frame);
  }

  function showRoundResult(frame: RoomFrame) {
    common.showRoundResult(frame);
    for (const seat of state.seats) {
      const own = play.words.find(({ user_group_id }) => user_group_id === seat.id);
      Object.assign(seat, { answer: answerOf(own) ?? '未作答', correct: own?.word });
    }
    return stop;
  }

  function showPlaces({ data }: RoomFrame) {
    const seats = data as RankedSeat[];
    stopClock();
    Object.assign(state, { seats, roundResult: undefined });
    const hasWon = seats.some((seat) => isOwnSeat(room, seat) && seat.ranking === 1);
    state.endMatch({
      ...(hasWon && { tip: tips.won, confetti: true }),
      // Without a winner there are no places.
      places: seats.some(({ ranking }) => ranking === 1)
        ? seats.map(({ ranking, username }) => ({ place: ranking, name: username }))
        : undefined,
    });
    return stop;
  }

  return [
    ['要踢的人', common.kicked],
    ['解散房间', common.dissolved],
    ['晋级名单已出，结束比赛', showPlaces],
    [anyFrame, common.takeWords],
    [anyFrame, common.takeTurn],
    [anyFrame, common.takeSeats],
    ['#进入房间#', common.comeBack],
    [anyFrame, takeTyped],
    [anyFrame, runClock],
    ['离开房间', () => stop],
    ['#机器人提交答案#', otherAnswered],
    ['#其他真人提交答案#', otherAnswered],
    ['当前轮次信息展示:true', showRoundResult],
    ['当前轮次信息展示:false', common.hideRoundResult],
    ['#3秒倒计时#', common.countIn],
    ['重置时间', beginWord],
    [['本轮数据统计中', '【个人作答】答题结束', 'RESET_REFEREE', 'FINAL_ROUND_END_REFEREE'], stopClock],
    [['PROMOTED_REFEREE', 'UNPROMOTED_REFEREE'], takeRuling],
    ['本轮信息：轮次', common.openRound],
    ['该轮结束', common.endRound],
    ['#比赛结束#', common.endMatch],
    [['play_word', 'WORD_REFEREE'], sayWord],
    [['play_definition', 'DEFINITION_REFEREE'], common.hint('definition')],
    [['play_sentence', 'SENTENCE_REFEREE'], common.hint('sentence')],
    [['play_partofspeech', 'PART_OF_SPEECH_REFEREE'], sayPartOfSpeech],
    ['播放错误音频提示start', correct],
    ['播放错误音频提示end', common.goOn],
    ['无法分出胜负', common.draw],
    ['题已答完', common.allAnswered],
  ];
}
