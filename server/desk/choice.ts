import { AsyncLocalStorage } from 'node:async_hooks';
import type { FastifyReply, FastifyRequest } from 'fastify';

/** What a person at the desk has chosen, by id. */
interface Choice {
  match?: number;
  account?: number;
}
const kinds = ['match', 'account'] as const;
const choices = new AsyncLocalStorage<Choice>();

/** What whoever asks at this moment has chosen. */
export const ownChoice = (): Choice => choices.getStore() ?? {};

/**
 * Several people use the desk at once. Each browser keeps its own choice, so that nobody changes what the buttons of
 * somebody else do; a restart of the server does not, either.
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
