import { randomBytes } from 'node:crypto';
import { Refusal } from '../http/handlers.ts';

const minute = 60_000;

/**
 * A ticket allows one login to the account of its phone number without a password, and expires after some
 * minutes.
 */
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
    /** The existing ticket of a phone number, or a new one if there is none or it is about to expire. */
    current: (phone: string) =>
      [...tickets].find(([, it]) => it.phone === phone && it.until > Date.now() + minute)?.[0] ?? give(phone),
    use(phone: string, ticket: string) {
      const given = tickets.get(ticket);
      tickets.delete(ticket);
      if (!given || given.phone !== phone || given.until <= Date.now()) throw new Refusal(staleText);
    },
  };
}

/** Given after the camera has recognised the owner's face. */
export const faceTickets = openTickets(1, '面容验证已失效，请重新比对');

/** Given when the desk shows a code for the phone number. */
export const codeTickets = openTickets(5, '二维码已失效，请刷新后重新扫描');
