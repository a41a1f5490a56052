import { accountById } from '../accounts/accounts.ts';
import { revival, type Contest } from '../competition/contests.ts';
import { hasFinished, playersOf } from '../competition/entries.ts';
import { printedName } from '../competition/report.ts';
import { eliminatedFrom, noteCode } from '../competition/revivalPlayers.ts';
import { slipsPage } from '../desk/page.ts';

interface Competitor {
  user_name: string;
  phone: string;
}

/**
 * Without a ticket, the code works only on a device on which its competitor is logged in. The name must not contain the
 * characters that separate the fields.
 */
export const revivalCode = ({ user_name, phone }: Competitor, round: string, ticket?: string) =>
  `#EN#${[user_name.replace(/[,#]/g, ' '), phone, '小学组', round, ...(ticket ? [ticket] : [])].join()}#EN#`;

/** All players who have finished the first phase of the revival may play the second one. */
function playersOfSecondPhase() {
  const [first] = revival.stages;
  return playersOf(first!).flatMap(([userId, player]) => (hasFinished(first!, player) ? userId : []));
}

/** A printable page with the codes for the pupils of an event who may play the next phase of the revival. */
export function revivalSheet(contest: Contest) {
  const isSecond = contest === revival;
  const players = (isSecond ? playersOfSecondPhase() : eliminatedFrom(contest))
    .flatMap((userId) => accountById(userId)?.info ?? [])
    .filter(({ grade }) => revival.grades.includes(grade));
  if (!isSecond) for (const { id } of players) noteCode(revival, id, contest);
  const slips = players.map((info) => ({
    text: printedName(info, players),
    code: revivalCode(info, isSecond ? '2' : '1'),
  }));
  const title = `${revival.name} 第${isSecond ? '二' : '一'}阶段`;
  return slipsPage(title, '登录自己的账号，再用首页的扫一扫', slips);
}
