import { AsyncLocalStorage } from 'node:async_hooks';
import type { FastifyReply, FastifyRequest } from 'fastify';

/** The match and the account that a person at the desk has chosen, by id. */
interface Choice {
  match?: number;
  account?: number;
}
const kinds = ['match', 'account'] as const;
const choices = new AsyncLocalStorage<Choice>();

/** The choice that belongs to the current request. */
export const ownChoice = (): Choice => choices.getStore() ?? {};

/**
 * Several people use the desk, the server's admin page, at the same time. Each browser keeps its own choice in cookies.
 * So one person's choice does not change another person's buttons, and it survives a restart of the server.
 */
export const withOwnChoice = <Result>(
  { headers }: FastifyRequest,
  reply: FastifyReply,
  act: () => Promise<Result>,
) => {
  const known: Choice = {};
  for (const kind of kinds) {
    const id = new RegExp(`(?:^|; )${kind}=(\\d+)`).exec(headers.cookie ?? '')?.[1];
    if (id) known[kind] = Number(id);
  }
  return choices.run(known, async () => {
    const result = await act();
    for (const kind of kinds)
      if (known[kind])
        reply.header('set-cookie', `${kind}=${known[kind]}; Path=/desk; HttpOnly; SameSite=Strict`);
    return result;
  });
};
