import fastifyStatic from '@fastify/static';
import { findAccount } from '../accounts/accounts.ts';
import { isFinal, stages, type FinalStage } from '../competition/contests.ts';
import { admit } from '../competition/entries.ts';
import { groupsOfGrades, sourceOfGroup } from '../competition/gradeGroups.ts';
import { startMatch, stateOf } from '../competition/matches.ts';
import type { Panel } from '../desk/panel.ts';
import { ledBy, press, refereeOf, withdraw } from './finals.ts';
import { isPress } from './referee.ts';

const finalStages = [...stages.values()].filter(isFinal);

/** What one referee leads. */
interface Chosen {
  stage: FinalStage;
  group: number;
}

const choices: Chosen[] = finalStages.flatMap((stage) =>
  groupsOfGrades(stage.contest.grades).map((group) => ({ stage, group })),
);
const keyOf = ({ stage, group }: Chosen) => `${stage.id}-${group}`;

/** All that the page shows; it asks for it several times a second. */
function stateAt(chosen: Chosen) {
  const { stage, group } = chosen;
  const referee = refereeOf(stage, group);
  const final = ledBy(stage, group);
  const { answers: _, ...view } = final?.view() ?? { answers: undefined };
  return {
    choices: choices.map((one) => {
      const count = ledBy(one.stage, one.group)?.room.people.length ?? 0;
      const { contest, name } = one.stage;
      return { key: keyOf(one), count, name: `${contest.name} ${name} · ${sourceOfGroup(one.group).name}` };
    }),
    status: stateOf(stage).status,
    isLed: referee.isThere,
    phase: final?.room.phase,
    wanted: final?.room.phase === 'waiting' ? 'start' : referee.wanted,
    ...view,
    players: final?.players ?? [],
  };
}

/** The referee's seat. The desk is too long for it, and too slow. */
export const refereePanel: Panel = {
  name: 'referee',
  title: '决赛裁判席 The referee of finals',
  lines: () => [
    '打开裁判席 the seat: /desk/referee/seat/',
    ...choices.flatMap((one) => {
      const people = ledBy(one.stage, one.group)?.room.people ?? [];
      const { contest, name } = one.stage;
      return people.length > 0
        ? `${contest.name} ${name} ${sourceOfGroup(one.group).name}: ${people.length}`
        : [];
    }),
  ],
  pages(desk) {
    void desk.register(fastifyStatic, {
      root: new URL('seat', import.meta.url).pathname,
      prefix: '/seat/',
      decorateReply: false,
      cacheControl: false,
    });
    desk.get<{ Querystring: { final?: string } }>('/state', ({ query }) =>
      stateAt(choices.find((one) => keyOf(one) === query.final) ?? choices[0]!),
    );
    desk.post<{ Body: Record<string, unknown> | null }>('/press', ({ body }, reply) => {
      const chosen = choices.find((one) => keyOf(one) === body?.final);
      if (!chosen) return reply.code(404).send();
      const { stage, group } = chosen;
      const wish = body!.press;
      if (wish === 'sit' || wish === 'leave') refereeOf(stage, group).sit(wish === 'sit');
      else if (wish === 'open') startMatch(stage);
      else if (isPress(wish)) press(stage, group, wish, Number(body!.login));
      else return reply.code(400).send();
      return stateAt(chosen);
    });
    /** Lets a pupil into a final, or takes him out of it. */
    desk.post<{ Body: Record<string, unknown> | null }>('/admit', ({ body }, reply) => {
      const chosen = choices.find((one) => keyOf(one) === body?.final);
      const account = findAccount(String(body?.phone));
      if (!chosen || !account) return reply.code(404).send();
      const isIn = String(body!.isIn) === 'true';
      admit(chosen.stage, account.info.id, isIn);
      if (!isIn) withdraw(chosen.stage, account.info.id);
      return { name: account.info.username };
    });
  },
};
