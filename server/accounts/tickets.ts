import { randomBytes } from 'node:crypto';
import { Refusal } from '../http/handlers.ts';

const minute = 60_000;

/** Each ticket proves once, and for a few minutes, that its phone number may log in without a password. */
function openTickets(minutes: number, staleText: string) {
  const tickets = new Map<string, { phone: string; until: number }>();

  function give(phone: string) {
    const now = Date.now();
    for (const [old, { until }] of tickets) if (until <= now) tickets.delete(old);
    const ticket = randomBytes(24).toString('base64url');
    tickets.set(ticket, { phone, until: now + minutes * minute });
    return ticket;
  }

  return {
    give,
    /** The ticket that the number already has, unless it has been used or is about to end. */
    current: (phone: string) =>
      [...tickets].find(([, it]) => it.phone === phone && it.until > Date.now() + minute)?.[0] ?? give(phone),
    use(phone: string, ticket: string) {
      const given = tickets.get(ticket);
      tickets.delete(ticket);
      if (!given || given.phone !== phone || given.until <= Date.now()) throw new Refusal(staleText);
    },
  };
}

/** The owner's face was before the camera. */
export const faceTickets = openTickets(1, '面容验证已失效，请重新比对');

/** Whoever runs the server has just shown a code with the number on it. */
export const codeTickets = openTickets(5, '二维码已失效，请刷新后重新扫描');
