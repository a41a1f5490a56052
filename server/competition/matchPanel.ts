import { ownChoice } from '../desk/choice.ts';
import { form, type Form, type Panel } from '../desk/panel.ts';
import { Refusal } from '../http/handlers.ts';
import { beginAfreshByHand, pastDateOf, setLed, startByHand, whyNotNow } from './calendar.ts';
import { matchServer } from './channel.ts';
import { allStages, isSeries, stages, type Contest, type Stage } from './contests.ts';
import { hasPlayers, playersOf } from './entries.ts';
import { callIn, endMatch, hasRobots, isLed, rules, startsByItself, stateOf } from './matches.ts';
import { publishResults, stillPlaying, whyNotPublish } from './publishing.ts';
import { aboutEvent, aboutMatch, rankingOf, states } from './report.ts';
import { countCodes } from './revivalPlayers.ts';
import { makeEntryCodes } from './signUps.ts';

/** The match of the last action at the desk, as the default for organisers who have not chosen one. */
let latest = [...stages.keys()][0]!;

/** The match that the buttons act on. It stays selected for this organiser. */
function chosen() {
  const choice = ownChoice();
  const stage = stages.get(choice.match ?? latest) ?? stages.get(latest)!;
  choice.match = stage.id;
  return stage;
}

function whatStartDoes(stage: Stage) {
  const { status, isPublished } = stateOf(stage);
  const reason = whyNotNow(stage.contest);
  if (reason) return `${stage.name}: ${reason}`;
  if (pastDateOf(stage.contest) && !isLed(stage.contest))
    return `${stage.name}: 按下后整场赛事重新开始 pressing restarts the whole event`;
  if (status === 2 && !isPublished)
    return `${stage.name}: 已结束，按下后迟到的选手还能参加 finished; press to let late pupils play`;
  if (status !== 0) return `${stage.name}: ${states[status]}`;
  return startsByItself(stage)
    ? `${stage.name}: 第一位选手到场${rules.secondsToStart}秒后自动开始 starts automatically ${rules.secondsToStart} s after the first pupil has arrived`
    : `${stage.name}: 按下后才开始 starts only when you press Start`;
}

/** Names the matches that had started before the organiser took over the event. */
function whatRunsAlready(contest: Contest) {
  const begun = contest.stages.filter((stage) => {
    const { run, status } = stateOf(stage);
    return status === 1 && !stage.isAlwaysOpen && hasRobots(stage, run);
  });
  if (!isLed(contest) || begun.length === 0) return '';
  const names = begun.map(({ name }) => name).join('、');
  return `${names}：在您接手前已经开始，要由您开始请先“重新比赛” already running before you took over; to start it yourself, first press “Begin afresh”`;
}

function howToStart(contest: Contest) {
  // In a series a rival can submit a set for a player who has not opened the lobby.
  if (isSeries(contest))
    return '请等所有选手都打开大厅，再按“开始”，否则别人可能替他们交卷 let all pupils open the lobby before you press “Start”, or others could submit answers for them';
  if (contest.kind !== 'revival') return '';
  const count = countCodes(contest);
  return `由您开赛时，选手凭二维码参加，已有${count}人领码；请选择他们被淘汰的赛事来打印 pupils then need a code, and ${count} have one: to print codes, choose the event in which the pupils were out`;
}

function choose(match: string) {
  const stage = stages.get(Number(match));
  if (!stage) throw new Refusal(`There is no match with the id ${match}.`);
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

/** All matches, those with players first. */
function inOrder() {
  const all = [...stages.values()];
  return [...all.filter(isInUse), ...all.filter((stage) => !isInUse(stage))];
}
const isInUse = (stage: Stage) => stateOf(stage).status === 1 || hasPlayers(stage);

/** The controls for the day of an event. */
export const matchPanel: Panel = {
  name: 'matches',
  title: '赛事现场 The day of an event',
  isWide: true,
  lines() {
    const { contest } = chosen();
    return [
      ...aboutEvent(contest),
      ...contest.stages.flatMap((stage) => aboutMatch(stage, stage === chosen())),
    ];
  },
  /** `/desk/matches?ranking=3011`, also for past events */
  find({ ranking }) {
    const stage = allStages.get(Number(ranking));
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
      note: () => whatRunsAlready(chosen().contest) || howToStart(chosen().contest),
      isOn: () => isLed(chosen().contest),
      turn: (on) => setLed(chosen().contest, on),
    },
    codes: form(
      '制作报名码 Make entry codes',
      {
        count: {
          label: '数量，每个限一人使用 Number of codes; each is valid for one pupil',
          value: () => '60',
        },
      },
      ({ count }) => {
        if (!(Number(count) >= 1 && Number(count) <= 1000))
          throw new Refusal('Enter a number from 1 to 1000.');
        makeEntryCodes(chosen().contest, Math.floor(Number(count)));
      },
    ),
    start: matchButton('开始 Start', startByHand, { note: whatStartDoes }),
    end: matchButton('结束 End', endMatch, {
      note: () => '正在答题的可以答完 pupils who are playing can finish',
    }),
    publish: matchButton('公布成绩 Publish results', publishResults, {
      note: (stage) =>
        whyNotPublish(stage) ?? '选手将看到自己是否晋级 pupils will see whether they are promoted',
    }),
    submit_all: matchButton('全部交卷 Call in all answers', callIn, {
      ask: (stage) => {
        const count = stillPlaying(stage).length;
        return `${stage.name}: ${count}名选手正在答题，将立即停止 ${count} pupils are playing and will be stopped now`;
      },
    }),
    afresh: matchButton('重新比赛 Begin afresh, with other words', beginAfreshByHand, {
      ask: (stage) => {
        const count = playersOf(stage).filter(([, { hasBegun }]) => hasBegun).length;
        return `${stage.name}: ${count}名选手的成绩将退出排名 the results of ${count} pupils will be removed from the ranking`;
      },
    }),
  },
  more: {
    start_after: form(
      'Set the waiting time',
      {
        seconds: {
          label:
            'Seconds of game time from the first player in the lobby to the start; 0: never automatically',
          value: () => String(rules.secondsToStart),
        },
      },
      ({ seconds }) => {
        if (!(Number(seconds) >= 0)) throw new Refusal('Enter a number of seconds, 0 or more.');
        rules.secondsToStart = Number(seconds);
      },
    ),
    busy: {
      label: 'Refuse requests as if the server were overloaded',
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
