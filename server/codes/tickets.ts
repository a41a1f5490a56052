import { randomBytes } from 'node:crypto';

const minute = 60_000;
const lifetime = 5 * minute;

/** What makes a printed phone number worth a login: whoever runs the server has shown the code a moment ago. */
const tickets = new Map<string, { phone: string; until: number }>();

/** The ticket on the codes for this phone number. A new one comes when it has been used or grows old. */
export function ticketFor(phone: string) {
  const now = Date.now();
  for (const [ticket, { until }] of tickets) if (until <= now) tickets.delete(ticket);
  const current = [...tickets].find(([, it]) => it.phone === phone && it.until > now + minute);
  if (current) return current[0];
  const ticket = randomBytes(18).toString('base64url');
  tickets.set(ticket, { phone, until: now + lifetime });
  return ticket;
}

/** True once, and only for the phone number that the ticket was made for. */
export function useTicket(ticket: unknown, phone: string) {
  const found = typeof ticket === 'string' ? tickets.get(ticket) : undefined;
  if (!found || found.phone !== phone || found.until <= Date.now()) return false;
  return tickets.delete(ticket as string);
}
