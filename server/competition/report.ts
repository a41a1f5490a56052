import type { UserInfo } from '../../contract/records/user.ts';
import { accountById } from '../accounts/accounts.ts';
import { pastDateOf } from './calendar.ts';
import { isFinal, isSeries, type Contest, type Stage } from './contests.ts';
import { playersOf, type Player } from './entries.ts';
import { isLed, stateOf } from './matches.ts';
import { stillPlaying } from './publishing.ts';
import { promotedIn, rankTabs, standingsOf } from './rankings.ts';
import { entryCodesOf, joinedBy } from './signUps.ts';

export const states = ['未开始 not started', '进行中 running', '已结束 finished'];

const lobbies: Record<Stage['contest']['kind'], string> = {
  tour: 'esports/promotion/integrala_game_list_1',
  revival: 'resurrection/phase1',
  match_school: '',
  match_challenge: '',
  match_mall: '',
  match_org: '',
};

/** The page of a stage's lobby. A series has none, because its players check in at the list of events. */
function lobbyOf(stage: Stage) {
  const { id, contest, match_type, name, en_name } = stage;
  if (isFinal(stage)) {
    const entry = `esports/integrala_games/final/beforeEnter${isSeries(contest) ? 'School' : ''}`;
    const query = { match_id: String(id), event_id: String(contest.id), match_type };
    return `/pages/${entry}?${new URLSearchParams(query)}`;
  }
  const lobby = lobbies[contest.kind];
  const page = match_type === 'jfcgs' ? lobby : lobby.replace(/1$/, '2');
  const query = new URLSearchParams({ match_id: String(id), gameInfo: JSON.stringify({ name, en_name }) });
  return page && `/pages/${page}?${query}`;
}

const nameOf = (userId: number) => accountById(userId)?.info.username || String(userId);

/** The names of all players by state: waiting, playing, finished or absent. */
function turnoutIn(stage: Stage, isChosen: boolean) {
  const players = playersOf(stage);
  const there = new Set(players.map(([userId]) => userId));
  const absent = joinedBy(stage.contest).filter(({ userId }) => !there.has(userId));
  const those = (isMeant: (player: Player) => unknown) =>
    players.filter(([, player]) => isMeant(player)).map(([userId]) => userId);
  const { status, isCalledIn } = stateOf(stage);
  const playing = new Set(stillPlaying(stage));
  const groups = {
    [status === 2 ? '没有答题 did not play' : '等候 waiting']: those(({ hasBegun }) => !hasBegun),
    [isCalledIn ? '还没交卷 answers not received' : '答题中 playing']: [...playing],
    '已完成 done': those(({ hasBegun }) => hasBegun).filter((userId) => !playing.has(userId)),
    '未到 absent': isChosen ? absent.map(({ userId }) => userId) : [],
  };
  return Object.entries(groups).flatMap(([name, ids]) =>
    ids.length > 0 ? `${name} ${ids.length}: ${ids.map(nameOf).join('、')}` : [],
  );
}

const whatIsKept = (contest: Contest, date: string) =>
  isLed(contest)
    ? `日期已到下一场；${date}的成绩和报名都保留。要再办一场，请在各场比赛按“重新比赛” The event now shows its next date. The results and registrations of ${date} are kept. To repeat the event, press “Begin afresh” for each match.`
    : `${date}的比赛已过，下一位选手打开赛事时重新开始；需要的排名请先保存 The date has passed. The event restarts when the next pupil opens it, so save the rankings that you need.`;

/** The summary of an event for its organiser. */
export function aboutEvent(contest: Contest) {
  const { id, name, day, hour, point, hasFee } = contest;
  const joined = joinedBy(contest);
  const checkedIn = joined.filter(({ isCheckedIn }) => isCheckedIn).length;
  const { free, used } = entryCodesOf(contest);
  const past = pastDateOf(contest);
  return [
    `${name} · ${day} ${hour} · ${point.name}`,
    ...(past ? [whatIsKept(contest, past)] : []),
    [
      `报名 joined ${joined.length}`,
      ...(checkedIn ? [`签到 checked in ${checkedIn}`] : []), // only players who scan a code check in
      `赛点码 join code ${point.joinCode}`,
      '登录验证码 login codes: /desk/#sms',
    ].join(' · '),
    ...(hasFee
      ? [
          `报名码 entry codes: ${free.length} 可用 free, ${used} 已用 used · 打印 print: /desk/events/slips/${id}`,
        ]
      : []),
    ...(isSeries(contest) ? [] : [`复活赛二维码 revival codes · 打印 print: /desk/codes/revival/${id}`]),
  ];
}

/** The state of a match. The selected match is described in more detail. */
export function aboutMatch(stage: Stage, isChosen: boolean) {
  const { id, name } = stage;
  const lobby = lobbyOf(stage);
  return [
    `${isChosen ? '→ ' : ''}${id} ${name}: ${states[stateOf(stage).status]} · 排名 ranking: /desk/matches?ranking=${id}${lobby && ` · 大厅 lobby: ${lobby}`}`,
    ...turnoutIn(stage, isChosen),
  ];
}

/** A name without invisible characters. */
const visible = (name: string) => name.replace(/\p{Default_Ignorable_Code_Point}/gu, '');

/**
 * The name of a pupil on a printed list. Pupils whose names look the same are told apart by the ends of their phone
 * numbers. These are as short as possible, because rankings are put up in schools.
 */
export function printedName({ id, username, phone }: UserInfo, all: UserInfo[]) {
  const others = all.filter((one) => one.id !== id && visible(one.username) === visible(username));
  if (others.length === 0) return username;
  let digits = 4;
  while (digits < phone.length && others.some((one) => one.phone.endsWith(phone.slice(-digits)))) digits++;
  return `${username}（尾号${phone.slice(-digits)}）`;
}

/** The rankings of all grade groups with players, for announcing or printing. */
export function rankingOf(stage: Stage) {
  const groups = rankTabs(stage.contest, 0).flatMap(({ id, title }) => {
    const standings = standingsOf(stage, id);
    const pupils = standings.flatMap(({ userId = 0 }) => accountById(userId)?.info ?? []);
    if (pupils.length === 0) return [];
    const promoted = promotedIn(stage, id);
    const rows = standings.map(({ userId, name, points, total, seconds, hasWon }, place) => {
      const pupil = pupils.find((one) => one.id === userId);
      const shown = pupil ? printedName(pupil, pupils) : `${name}（机器人）`;
      const note = hasWon ? '\t冠军 champion' : userId && promoted.has(userId) ? '\t晋级 promoted' : '';
      return `${place + 1}\t${shown}\t${points}分\t总分${total}\t${Math.round(seconds)}秒${note}`;
    });
    return [title, ...rows].join('\n');
  });
  return [`${stage.contest.name} ${stage.name}`, ...groups].join('\n\n');
}
