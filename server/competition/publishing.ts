import { Refusal } from '../http/handlers.ts';
import { isLastStage, type Stage } from './contests.ts';
import { entryIn, isWithdrawn, keepEntry, playersOf } from './entries.ts';
import { endMatch, isLed, publish, stateOf } from './matches.ts';
import { solveGame } from './play.ts';
import { isTooLate } from './progress.ts';

const decides = (stage: Stage) => stage.contest.kind === 'revival' && isLastStage(stage);

/**
 * Whether the results of a stage wait for the organiser. The last phase of a revival promotes the better half of its
 * players, so its results are known only when all players have finished. The organiser decides when this is so.
 */
export const awaitsPublishing = (stage: Stage, run = stateOf(stage).run) =>
  decides(stage) && isLed(stage.contest) && run === stateOf(stage).run && !stateOf(stage).isPublished;

const unfinished = (stage: Stage) =>
  playersOf(stage).filter(
    ([userId, { hasBegun, handedInAt }]) => hasBegun && !handedInAt && !isWithdrawn(stage, userId),
  );

/**
 * The players who can still submit answers. After the organiser has called in all answers, players can only end the
 * current game.
 */
export function stillPlaying(stage: Stage) {
  const { isCalledIn } = stateOf(stage);
  return unfinished(stage).flatMap(([userId]) => {
    const { games } = entryIn(stage, userId)!;
    const hasGame = !isCalledIn || games.some(({ status }) => status === 1);
    return hasGame && !isTooLate(stage, games) ? userId : [];
  });
}

/** Seconds that devices need to send their answers after all answers have been called in. */
const secondsToHandIn = 10;

/** The reason why the results of a match cannot be published now. Undefined if they can. */
export function whyNotPublish(stage: Stage) {
  if (stage.contest.kind !== 'revival') return '只有复活赛需要公布成绩 only revival events need this';
  const { status, isCalledIn, endedAt = 0, isPublished } = stateOf(stage);
  if (status === 0) return '比赛还没有开始 the match has not started';
  if (isPublished) return '已公布 published';
  const count = decides(stage) ? stillPlaying(stage).length : 0;
  if (count === 0) return undefined;
  if (!isCalledIn)
    return `还有${count}名选手在答题，请先“全部交卷” ${count} pupils are still playing: press “Call in all answers” first`;
  if (Date.now() < endedAt + secondsToHandIn * 1000)
    return `还有${count}名选手正在交卷，请稍等${secondsToHandIn}秒 the answers of ${count} pupils are being sent: wait ${secondsToHandIn} s`;
  return undefined;
}

/**
 * Publishes the results of a match. In the last phase no further answer counts, because published results must not
 * change.
 */
export function publishResults(stage: Stage) {
  if (stateOf(stage).isPublished) return;
  const reason = whyNotPublish(stage);
  if (reason) throw new Refusal(`${stage.name}: ${reason}`);
  if (decides(stage)) {
    endMatch(stage);
    for (const [userId] of unfinished(stage)) {
      const entry = entryIn(stage, userId)!;
      entry.games.forEach(solveGame);
      keepEntry(userId, entry);
    }
  }
  publish(stage);
}
