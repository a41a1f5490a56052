import fastifyStatic from '@fastify/static';
import { findAccount } from '../accounts/accounts.ts';
import { moveOn, startByHand } from '../competition/calendar.ts';
import { isFinal, stages, type FinalStage } from '../competition/contests.ts';
import { admit } from '../competition/entries.ts';
import { groupsOfGrades, sourceOfGroup } from '../competition/gradeGroups.ts';
import { stateOf } from '../competition/matches.ts';
import type { Panel } from '../desk/panel.ts';
import type { Final } from './final.ts';
import { countWaiting, lastOf, ledBy, press, refereeSeatOf, seatedIn, withdraw } from './finals.ts';
import { isPress } from './referee.ts';

const finalStages = [...stages.values()].filter(isFinal);

/** The stage and the grade group that one referee leads. */
interface Chosen {
  stage: FinalStage;
  group: number;
}

const choices: Chosen[] = finalStages.flatMap((stage) =>
  groupsOfGrades(stage.contest.grades).map((group) => ({ stage, group })),
);
const keyOf = ({ stage, group }: Chosen) => `${stage.id}-${group}`;

/** The players of a finished match, from the best to the last. */
function resultOf({ players, byRanking }: Final) {
  const placeOf = ({ place = players.length + 1 }: (typeof players)[number]) => place;
  return players.toSorted((one, two) => placeOf(one) - placeOf(two) || byRanking(one.login, two.login));
}

/** The data for the referee's page, which requests it several times a second. */
function stateAt(chosen: Chosen) {
  const { stage, group } = chosen;
  const final = ledBy(stage, group);
  const last = lastOf(stage, group);
  const { answers: _, ...view } = final?.view() ?? { answers: undefined };
  return {
    choices: choices.map((one) => {
      const { contest, name } = one.stage;
      return {
        key: keyOf(one),
        count: seatedIn(one.stage, one.group).length,
        name: `${contest.name} ${name} · ${sourceOfGroup(one.group).name}`,
      };
    }),
    status: stateOf(stage).status,
    isLed: refereeSeatOf(stage, group).isTaken,
    match: final?.id,
    phase: final?.room.phase,
    wanted: final?.room.phase === 'waiting' ? 'start' : final?.referee.wanted,
    ...view,
    players: final && final !== last ? final.players : [],
    waiting: countWaiting(stage, group),
    result: last ? resultOf(last) : [],
  };
}

/** The referee's page. It is separate from the desk, which is too long and too slow for leading a match. */
export const refereePanel: Panel = {
  name: 'referee',
  title: '决赛裁判席 The referee of finals',
  lines: () => [
    '打开裁判席 open the referee page: /desk/referee/seat/',
    ...choices.flatMap((one) => {
      const people = seatedIn(one.stage, one.group);
      const { contest, name } = one.stage;
      return people.length > 0
        ? `${contest.name} ${name} ${sourceOfGroup(one.group).name}: ${people.length}`
        : [];
    }),
  ],
  pages(desk) {
    void desk.register(fastifyStatic, {
      root: new URL('seat', import.meta.url),
      prefix: '/seat/',
      decorateReply: false,
      cacheControl: false,
    });
    desk.get<{ Querystring: { final?: string; page?: string } }>('/state', ({ query }) => {
      const chosen = choices.find((one) => keyOf(one) === query.final) ?? choices[0];
      if (!chosen) return { choices }; // no event has a final
      refereeSeatOf(chosen.stage, chosen.group).keep(query.page);
      return stateAt(chosen);
    });
    desk.post<{ Body: Record<string, unknown> | null }>('/press', ({ body }, reply) => {
      const chosen = choices.find((one) => keyOf(one) === body?.final);
      if (!chosen) return reply.code(404).send();
      const { stage, group } = chosen;
      const { press: wish, login, match, page } = body!;
      const seat = refereeSeatOf(stage, group);
      if (wish === 'leave') seat.leave();
      else if (wish === 'open') startByHand(stage);
      else if (wish === 'sit' || isPress(wish)) {
        seat.take(page === undefined ? undefined : String(page));
        const final = ledBy(stage, group);
        // The match on the page may have ended meanwhile, and another one may have begun.
        const isSeen = match === undefined || final?.id === Number(match);
        if (final && isSeen && wish !== 'sit') press(final, wish, Number(login));
      } else return reply.code(400).send();
      return stateAt(chosen);
    });
    /** Admits a pupil to a final, or withdraws the pupil from it. */
    desk.post<{ Body: Record<string, unknown> | null }>('/admit', ({ body }, reply) => {
      const chosen = choices.find((one) => keyOf(one) === body?.final);
      const account = findAccount(String(body?.phone));
      if (!chosen || !account) return reply.code(404).send();
      const isIn = String(body!.isIn) === 'true';
      moveOn(chosen.stage.contest);
      admit(chosen.stage, account.info.id, isIn);
      if (!isIn) withdraw(chosen.stage, account.info.id);
      return { name: account.info.username };
    });
  },
};
