import type { BestPlayer, RoomFrame } from '@contract/rooms.ts';
import { $http } from '@/core/http.ts';
import { useTimers } from '@/platform/timers.ts';
import { anyFrame, stop, type FrameRule } from '../room/frames.ts';
import { commonReactions } from '../room/reactions.ts';
import { isOwnSeat, type Room } from '../room/room.ts';
import { emptySeat, finished, isEmptySeat, phase, tips, type Ending } from '../room/state.ts';
import type { Race } from './useRace.ts';

const timeUp = '答题时间已结束';
const firstWordAfter = 500;
/** Time to see and hear the verdict on the last answer. */
const nextWordAfter = 800;
const askEvery = 3000;
const mostQuestions = 30;

/** Reads a player's answers. Each entry is "seconds:word:answer". */
const answersOf = (list: string[]) =>
  list.map((entry) => {
    const [, word = '', answer] = entry.split(':');
    return { word, isRight: word === answer };
  });

export function raceRules(room: Room, race: Race): FrameRule[] {
  const { state, group, user } = room;
  const { play } = race;
  const { after, every } = useTimers();
  const common = commonReactions(room);

  /** The status of the player's own seat says how far the match is. */
  function takeSeats(frame: RoomFrame) {
    if (!frame._total_user_info) return;
    common.takeSeats(frame);
    const own = state.seats.find((seat) => isOwnSeat(room, seat));
    if (own) state.gameStatus = own.status;
    if (own?.answer_list) play.answered = answersOf(own.answer_list);
    if (state.isPlaying) return;
    while (state.seats.length < group.people_num) state.seats.push(emptySeat(state.seats.length));
  }

  /**
   * A player who comes back goes on where he was, and a new page says the word again. Passed words are still to be
   * answered.
   */
  function comeBack({ content, _test_wordlist: list = [] }: RoomFrame) {
    common.entered();
    if (content.split('-')[1] !== String(user.id)) return;
    if (list[0]?.word !== play.words[0]?.word) Object.assign(play, { words: [...list], index: 0 });
    if (race.isAnswered()) race.turnTo(play.index);
    else if (play.hasSubmitted) race.handIn();
    if (state.isPlaying && !play.answer && !state.ending) race.say();
  }

  /** The server has accepted an answer, perhaps from another page of the player. */
  function goOn() {
    after(nextWordAfter, () => race.isAnswered() && race.goOn());
  }

  function countIn(frame: RoomFrame) {
    common.countIn(frame);
    if (state.startCount !== 1) return;
    after(firstWordAfter, () => {
      state.gameStatus = phase.answering;
      race.say();
    });
  }

  /** The player with the most right words wins. Practice has no winners. */
  function endingFor(best: BestPlayer | undefined): Partial<Ending> {
    if (room.isPractice || !best?.yes_num) return {};
    if (best.user_id === user.id) return { tip: tips.won, confetti: true };
    return common.endingOf(state.seats.filter(({ yes_num }) => yes_num === best.yes_num));
  }

  function finishWithOthers({ _total_user_info, _best_user_info }: RoomFrame) {
    if (!_total_user_info) return;
    const seats = state.seats.filter((seat) => !isEmptySeat(seat));
    if (seats.every(({ status }) => status === finished)) state.endMatch(endingFor(_best_user_info));
    else if (state.gameStatus === finished && !state.ending) state.endRound(timeUp);
  }

  /** If the last frame gets lost, this request finds out when the others have finished. */
  function askForEnd() {
    let questions = 0;
    const giveUp = every(askEvery, async () => {
      if (state.hasEnded || ++questions > mostQuestions) return giveUp();
      const reply = await $http.getMatchStatusInfo({ group_id: group.id }).catch(() => undefined);
      if (reply?.code === 200 && !state.hasEnded) state.endMatch(endingFor(reply._best_user_info));
    });
  }

  function runClock(frame: RoomFrame) {
    state.downtime = Math.max(0, room.game.clock - (frame._downtime120 ?? 0));
    play.isOpen = state.downtime > 0;
    if (play.isOpen) return undefined;
    room.listening.stop();
    room.voice.stop();
    state.endRound(timeUp);
    room.send('时间到', room.game.clock);
    askForEnd();
    finishWithOthers(frame);
    return stop;
  }

  return [
    [anyFrame, () => (state.hasEnded ? stop : undefined)],
    [anyFrame, takeSeats],
    ['#进入房间#', comeBack],
    ['#3秒倒计时#', countIn],
    ['#120秒倒计时#', runClock],
    ['提交答案', goOn],
    ['题已答完', finishWithOthers],
    ['解散房间', common.dissolved],
  ];
}
