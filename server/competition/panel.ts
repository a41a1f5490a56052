import { accountById } from '../accounts/accounts.ts';
import { form, type Form, type Panel } from '../desk/panel.ts';
import { Refusal } from '../http/handlers.ts';
import { address } from '../settings.ts';
import { matchServer } from './channel.ts';
import { contests, stages, type Stage } from './contests.ts';
import { playersOf } from './entries.ts';
import { beginAfresh, callIn, endMatch, publish, rules, startMatch, stateOf } from './matches.ts';
import { entryCodeOf, turnoutOf } from './signUps.ts';

const states = ['not started', 'running', 'finished'];

/** The match that the buttons meant last. */
let current = [...stages.keys()][0]!;

const lobbies: Record<Stage['contest']['kind'], string> = {
  tour: 'esports/promotion/integrala_game_list_1',
  revival: 'resurrection/phase1',
  match_school: '',
  match_challenge: '',
  match_mall: '',
  match_org: '',
};

/** Series are entered through their events, where players check in. */
function lobbyOf({ id, contest, match_type, name, en_name }: Stage) {
  const lobby = lobbies[contest.kind];
  const page = match_type === 'jfcgs' ? lobby : lobby.replace(/1$/, '2');
  const query = new URLSearchParams({ match_id: String(id), gameInfo: JSON.stringify({ name, en_name }) });
  return page && `${address}/pages/${page}?${query}`;
}

function turnoutIn(stage: Stage) {
  const names: Record<string, string[]> = { waiting: [], playing: [], done: [] };
  for (const [userId, { hasBegun, handedInAt }] of playersOf(stage)) {
    const place = handedInAt ? 'done' : hasBegun ? 'playing' : 'waiting';
    names[place]!.push(accountById(userId)?.info.username ?? String(userId));
  }
  return Object.entries(names).flatMap(([place, list]) =>
    list.length > 0 ? `${place}: ${list.join(', ')}` : [],
  );
}

function choose(match: string) {
  const stage = stages.get(Number(match));
  if (!stage) throw new Refusal(`There is no match ${match}.`);
  current = stage.id;
  return stage;
}

const matchButton = (label: string, act: (stage: Stage) => void): Form =>
  form(label, { match: { label: 'Match', value: () => String(current), hidden: true } }, ({ match }) =>
    act(choose(match)),
  );

/** Those in use come first. */
const inOrder = () =>
  [...stages.values()].toSorted((one, two) => Number(isInUse(two)) - Number(isInUse(one)));
const isInUse = (stage: Stage) => stateOf(stage).status === 1 || playersOf(stage).length > 0;

export const matchPanel: Panel = {
  name: 'matches',
  title: 'Matches',
  lines: () =>
    inOrder().map((stage) =>
      [
        `${stage.id === current ? '→ ' : ''}${stage.id} ${stage.contest.name}, ${stage.name}: ${states[stateOf(stage).status]}${stage.contest.hasFee ? ', after sign-up' : ''}`,
        ...turnoutIn(stage),
        lobbyOf(stage),
      ]
        .filter(Boolean)
        .join('   '),
    ),
  controls: {
    choose: form(
      'Choose the match for the buttons',
      { match: { label: 'Match', value: () => String(current) } },
      ({ match }) => void choose(match),
    ),
    start: matchButton('Start', startMatch),
    submit_all: matchButton('Call in all answers', callIn),
    end: matchButton('End', endMatch),
    afresh: matchButton('Begin afresh, with other words', beginAfresh),
    publish: matchButton('Publish the results of a revival phase', publish),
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
  title: 'Events',
  lines: () =>
    contests.map((one) => {
      const { id, name, kind, hasFee, point } = one;
      const code = kind === 'match_org' ? 'unlock code' : 'entry code';
      return [
        `${id} ${name}: ${turnoutOf(one)}`,
        ...(hasFee || kind === 'match_org' ? [`${code} ${entryCodeOf(one)}`] : []),
        `join code ${point.joinCode}`,
      ].join('   ');
    }),
  /** `/desk/events?code=301` answers the entry code of an event. */
  find({ code }) {
    const contest = contests.find(({ id }) => id === Number(code));
    return contest && entryCodeOf(contest);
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
