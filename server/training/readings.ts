import type { Account } from '../accounts/accounts.ts';
import { Refusal } from '../http/handlers.ts';
import { scoreReading } from '../speech/reading.ts';
import { recordingOf } from '../uploads/recordings.ts';
import { addTake, isPassed, playWith } from './plays.ts';

/** Points that each failed try adds to the next score, so that a word becomes easier to pass. Silence gets none. */
const patience = 15;

const shown = 30;
const latest: string[] = [];
export const latestReadings = () => latest;

/** Scores a recording as a reading of a word, and adds it to the pupil's current play. */
export async function read(user: Account, word: string, address: string) {
  const { id, username } = user.info;
  const play = playWith(id, word);
  if (!play) throw new Refusal('请返回重新进入本次训练');
  const mp3 = await recordingOf(id, address);
  if (!mp3) throw new Refusal('没有找到录音，请再读一次');
  const { score: heard, seconds } = await scoreReading({ word, mp3 }, { isUrgent: true, owner: id }).catch(
    () => {
      throw new Refusal('录音无法识别，请再读一次');
    },
  );

  const before = play.takes.filter((take) => take.word === word);
  const known = before.find((take) => take.address === address); // the app repeats the request after a lost response
  if (known) return known.score;
  const tries = before.filter((take) => take.score > 0 && !isPassed(take)).length;
  const score = heard && Math.min(100, heard + patience * tries);
  addTake(id, play, { word, address, score, seconds });
  latest.unshift(
    `${username}, "${word}": ${heard}${tries ? ` and ${score - heard} for patience` : ''}, ${address}`,
  );
  latest.splice(shown);
  return score;
}
