import { AsyncLocalStorage } from 'node:async_hooks';
import type { FastifyReply, FastifyRequest } from 'fastify';

/** The match that somebody at the desk has chosen. */
interface Choice {
  match?: number;
}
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
  const match = /(?:^|; )match=(\d+)/.exec(headers.cookie ?? '')?.[1];
  return choices.run(match ? { match: Number(match) } : {}, async () => {
    const result = await act();
    const { match: chosen } = ownChoice();
    if (chosen) reply.header('set-cookie', `match=${chosen}; Path=/desk; HttpOnly; SameSite=Strict`);
    return result;
  });
};
