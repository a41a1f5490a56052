import { accountById } from '../accounts/accounts.ts';
import { ownChoice } from '../desk/choice.ts';
import { slipsPage } from '../desk/page.ts';
import { form, type Form, type Panel } from '../desk/panel.ts';
import { Refusal } from '../http/handlers.ts';
import { address } from '../settings.ts';
import { beginAfreshByHand, pastDateOf, setLed, startByHand } from './calendar.ts';
import { matchServer } from './channel.ts';
import { contestById, contests, isFinal, isSeries, stages, type Contest, type Stage } from './contests.ts';
import { hasPlayers, playersOf, type Player } from './entries.ts';
import { callIn, endMatch, hasRobots, isLed, rules, startsByItself, stateOf } from './matches.ts';
import { publishResults, stillPlaying, whyNotPublish } from './publishing.ts';
import { promotedIn, rankTabs, standingsOf } from './rankings.ts';
import { entryCodeOf, entryCodesOf, joinedBy, makeEntryCodes } from './signUps.ts';

const states = ['未开始 not started', '进行中 running', '已结束 finished'];

/** The match that the buttons meant last, for those who have not chosen one yet. */
let latest = [...stages.keys()][0]!;

/** The match that the buttons mean. The desk shows its event, and stays with it. */
function chosen() {
  const choice = ownChoice();
  const stage = stages.get(choice.match ?? latest) ?? stages.get(latest)!;
  choice.match = stage.id;
  return stage;
}

const lobbies: Record<Stage['contest']['kind'], string> = {
  tour: 'esports/promotion/integrala_game_list_1',
  revival: 'resurrection/phase1',
  match_school: '',
  match_challenge: '',
  match_mall: '',
  match_org: '',
};

/** Series are entered through their events, where players check in. */
function lobbyOf(stage: Stage) {
  const { id, contest, match_type, name, en_name } = stage;
  if (isFinal(stage)) {
    const entry = `esports/integrala_games/final/beforeEnter${isSeries(contest) ? 'School' : ''}`;
    const query = { match_id: String(id), event_id: String(contest.id), match_type };
    return `${address}/pages/${entry}?${new URLSearchParams(query)}`;
  }
  const lobby = lobbies[contest.kind];
  const page = match_type === 'jfcgs' ? lobby : lobby.replace(/1$/, '2');
  const query = new URLSearchParams({ match_id: String(id), gameInfo: JSON.stringify({ name, en_name }) });
  return page && `${address}/pages/${page}?${query}`;
}

const nameOf = (userId: number) => accountById(userId)?.info.username || String(userId);

/** Where everybody is who belongs here. */
function turnoutIn(stage: Stage) {
  const players = playersOf(stage);
  const there = new Set(players.map(([userId]) => userId));
  const absent = joinedBy(stage.contest).filter(({ userId }) => !there.has(userId));
  const those = (isMeant: (player: Player) => unknown) =>
    players.filter(([, player]) => isMeant(player)).map(([userId]) => userId);
  const { status, isCalledIn } = stateOf(stage);
  const playing = new Set(stillPlaying(stage));
  const groups = {
    [status === 2 ? '没有答题 did not play' : '等候 waiting']: those(({ hasBegun }) => !hasBegun),
    [isCalledIn ? '还没交卷 not handed in' : '答题中 playing']: [...playing],
    '已完成 done': those(({ hasBegun }) => hasBegun).filter((userId) => !playing.has(userId)),
    '未到 not here': stage === chosen() ? absent.map(({ userId }) => userId) : [],
  };
  return Object.entries(groups).flatMap(([name, ids]) =>
    ids.length > 0 ? `${name} ${ids.length}: ${ids.map(nameOf).join('、')}` : [],
  );
}

const whatIsKept = (contest: Contest, date: string) =>
  isLed(contest)
    ? `日期已到下一场；${date}的成绩和报名都保留。要再办一场，请在各场比赛按“重新比赛” The date has moved on. Results and sign-ups of ${date} stay: to hold the event once more, begin each match afresh.`
    : `${date}的比赛已过，下一位选手打开赛事时重新开始；需要的排名请先保存 The date has passed. The event begins afresh when the next pupil opens it: save the rankings that you need.`;

function aboutEvent(contest: Contest) {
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
      ...(checkedIn ? [`签到 checked in ${checkedIn}`] : []), // only those who scan a code do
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

function aboutMatch(stage: Stage) {
  const { id, name } = stage;
  const lobby = lobbyOf(stage);
  return [
    `${stage === chosen() ? '→ ' : ''}${id} ${name}: ${states[stateOf(stage).status]} · 排名 ranking: /desk/matches?ranking=${id}${lobby && ` · 大厅 lobby: ${lobby}`}`,
    ...turnoutIn(stage),
  ];
}

/** The places of all grade groups in which somebody plays, to be read out or printed. */
function rankingOf(stage: Stage) {
  const groups = rankTabs(stage.contest, 0).flatMap(({ id, title }) => {
    const standings = standingsOf(stage, id);
    if (!standings.some(({ userId }) => userId !== undefined)) return [];
    const promoted = promotedIn(stage, id);
    const rows = standings.map(
      ({ userId, name, points, total, seconds }, place) =>
        `${place + 1}\t${name}${userId === undefined ? '（机器人）' : ''}\t${points}分\t总分${total}\t${Math.round(seconds)}秒${userId && promoted.has(userId) ? '\t晋级 promoted' : ''}`,
    );
    return [title, ...rows].join('\n');
  });
  return [`${stage.contest.name} ${stage.name}`, ...groups].join('\n\n');
}

function whatStartDoes(stage: Stage) {
  const { status, isPublished } = stateOf(stage);
  if (pastDateOf(stage.contest) && !isLed(stage.contest))
    return `${stage.name}: 按下后整场赛事重新开始 the whole event begins afresh when you press`;
  if (status === 2 && !isPublished)
    return `${stage.name}: 已结束，按下后迟到的选手还能参加 finished; press to let latecomers play`;
  if (status !== 0) return `${stage.name}: ${states[status]}`;
  return startsByItself(stage)
    ? `${stage.name}: 第一位选手到场${rules.secondsToStart}秒后自动开始 starts by itself ${rules.secondsToStart} s after the first pupil has come`
    : `${stage.name}: 按下后才开始 starts only when you press`;
}

/** Matches that had started before the organiser took the event over. */
function whatRunsAlready(contest: Contest) {
  const begun = contest.stages.filter((stage) => {
    const { run, status } = stateOf(stage);
    return status === 1 && !stage.isAlwaysOpen && hasRobots(stage, run);
  });
  if (!isLed(contest) || begun.length === 0) return '';
  const names = begun.map(({ name }) => name).join('、');
  return `${names}：在您接手前已经开始，要由您开始请先“重新比赛” already running before you took over: begin afresh to start it yourself`;
}

function choose(match: string) {
  const stage = stages.get(Number(match));
  if (!stage) throw new Refusal(`There is no match ${match}.`);
  latest = ownChoice().match = stage.id;
  return stage;
}

const matchButton = (
  label: string,
  act: (stage: Stage) => void,
  more?: Partial<Record<'note' | 'ask', (stage: Stage) => string>>,
): Form =>
  form(
    label,
    { match: { label: 'Match', value: () => String(chosen().id), hidden: true } },
    ({ match }) => act(choose(match)),
    {
      note: more?.note && (() => more.note!(chosen())),
      ask: more?.ask && (() => more.ask!(chosen())),
    },
  );

/** Those in use come first. */
function inOrder() {
  const all = [...stages.values()];
  return [...all.filter(isInUse), ...all.filter((stage) => !isInUse(stage))];
}
const isInUse = (stage: Stage) => stateOf(stage).status === 1 || hasPlayers(stage);

/** All that the day of an event needs. */
export const matchPanel: Panel = {
  name: 'matches',
  title: '赛事现场 The day of an event',
  isWide: true,
  lines: () => [...aboutEvent(chosen().contest), ...chosen().contest.stages.flatMap(aboutMatch)],
  /** `/desk/matches?ranking=3011` */
  find({ ranking }) {
    const stage = stages.get(Number(ranking));
    return stage && rankingOf(stage);
  },
  controls: {
    choose: form(
      '选择 Choose',
      {
        match: {
          label: '赛事与比赛 Event and match',
          value: () => String(chosen().id),
          choices: () =>
            inOrder().map((stage) => [
              String(stage.id),
              `${isInUse(stage) ? '● ' : ''}${stage.contest.name} ${stage.name}`,
            ]),
        },
      },
      ({ match }) => void choose(match),
    ),
    lead: {
      label: '由我来开赛 I start the matches of this event',
      note: () => whatRunsAlready(chosen().contest),
      isOn: () => isLed(chosen().contest),
      turn: (on) => setLed(chosen().contest, on),
    },
    codes: form(
      '制作报名码 Make entry codes',
      { count: { label: '数量，每个限一人使用 How many; each lets one pupil in', value: () => '60' } },
      ({ count }) => {
        if (!(Number(count) >= 1 && Number(count) <= 1000)) throw new Refusal('1 to 1000 codes at a time.');
        makeEntryCodes(chosen().contest, Math.floor(Number(count)));
      },
    ),
    start: matchButton('开始 Start', startByHand, { note: whatStartDoes }),
    end: matchButton('结束 End', endMatch, {
      note: () => '正在答题的可以答完 whoever plays may finish',
    }),
    publish: matchButton('公布成绩 Publish results', publishResults, {
      note: (stage) => whyNotPublish(stage) ?? '选手将看到自己是否晋级 pupils will see who is promoted',
    }),
    submit_all: matchButton('全部交卷 Call in all answers', callIn, {
      ask: (stage) => {
        const count = stillPlaying(stage).length;
        return `${stage.name}: ${count}名选手正在答题，将立即停止 ${count} pupils are playing, and stop at once`;
      },
    }),
    afresh: matchButton('重新比赛 Begin afresh, with other words', beginAfreshByHand, {
      ask: (stage) => {
        const count = playersOf(stage).filter(([, { hasBegun }]) => hasBegun).length;
        return `${stage.name}: ${count}名选手的成绩将退出排名 the results of ${count} pupils leave the ranking`;
      },
    }),
  },
  more: {
    start_after: form(
      'Set the waiting time',
      {
        seconds: {
          label: 'Game seconds from the first player in a lobby to the start; 0: never by itself',
          value: () => String(rules.secondsToStart),
        },
      },
      ({ seconds }) => {
        if (!(Number(seconds) >= 0)) throw new Refusal('The time is a number of seconds.');
        rules.secondsToStart = Number(seconds);
      },
    ),
    busy: {
      label: 'Too many calls at once',
      isOn: () => rules.isBusy,
      turn: (on) => (rules.isBusy = on),
    },
    nobody: {
      label: 'Nobody is promoted',
      isOn: () => rules.promotesNobody,
      turn: (on) => (rules.promotesNobody = on),
    },
    server: {
      label: 'The match server is on',
      isOn: matchServer.isOpen,
      turn: async (on) => {
        if (on !== matchServer.isOpen()) await (on ? matchServer.open() : matchServer.close());
      },
    },
  },
};

export const eventPanel: Panel = {
  name: 'events',
  title: '全部赛事 All events',
  lines: () =>
    contests.map((one) => {
      const joined = joinedBy(one);
      const checkedIn = joined.filter(({ isCheckedIn }) => isCheckedIn).length;
      const unlock = one.kind === 'match_org' ? `   unlock code ${entryCodeOf(one)}` : '';
      return `${one.id} ${one.name}: ${joined.length} joined, ${checkedIn} checked in   join code ${one.point.joinCode}${unlock}`;
    }),
  /** `/desk/events?code=301` answers an entry code of an event, and `?list=301` all that are good, to be printed. */
  find({ code, list }) {
    const contest = contestById(code ?? list);
    if (!contest) return undefined;
    return code
      ? entryCodeOf(contest)
      : [`${contest.name} 报名码（每个限一人使用）`, ...entryCodesOf(contest).free].join('\n');
  },
  pages(desk) {
    desk.get<{ Params: { event: string } }>('/slips/:event', async ({ params }, reply) => {
      const contest = contestById(params.event);
      if (!contest) return reply.code(404).send();
      const slips = entryCodesOf(contest).free.map((text) => ({ text }));
      const page = await slipsPage(contest.name, '比赛报名 → 解锁码解锁', slips);
      return reply.type('text/html').send(page);
    });
  },
  controls: {
    sign_up: {
      label: 'The time to sign up is not over: stages are closed',
      isOn: () => rules.isSignUpOpen,
      turn: (on) => (rules.isSignUpOpen = on),
    },
    tour: {
      label: "The tour's banner opens the list of all events",
      isOn: () => rules.listsTour,
      turn: (on) => (rules.listsTour = on),
    },
  },
};
