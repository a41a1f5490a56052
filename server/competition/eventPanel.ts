import { slipsPage } from '../desk/page.ts';
import type { Panel } from '../desk/panel.ts';
import { contestById, contests } from './contests.ts';
import { rules } from './matches.ts';
import { entryCodeOf, entryCodesOf, joinedBy } from './signUps.ts';

/** An overview of all events, with their entry codes. */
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
  /** `/desk/events?code=301` returns one entry code of an event, and `?list=301` all unused ones for printing. */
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
      label: 'Registration is still open, so matches are closed',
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
