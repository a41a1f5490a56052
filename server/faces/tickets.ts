import { randomBytes } from 'node:crypto';
import { Refusal } from '../http/handlers.ts';

const lifetime = 60_000;
const tickets = new Map<string, { phone: string; until: number }>();

/** Proves, once and for a minute, that the face of this phone number's owner was before the camera. */
export function giveTicket(phone: string) {
  const now = Date.now();
  for (const [old, { until }] of tickets) if (until <= now) tickets.delete(old);
  const ticket = randomBytes(24).toString('base64url');
  tickets.set(ticket, { phone, until: now + lifetime });
  return ticket;
}

export function useTicket(phone: string, ticket: string) {
  const given = tickets.get(ticket);
  tickets.delete(ticket);
  if (given?.phone !== phone || given.until <= Date.now()) throw new Refusal('面容验证已失效，请重新比对');
}
