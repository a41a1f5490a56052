import fastify from 'fastify';
import { expect } from 'vitest';
import {
  operations,
  type OperationName,
  type ReplyOf,
  type RequestOf,
  type ResponseOf,
} from '../../contract/index.ts';
import { findAccount, openSession } from '../accounts/accounts.ts';
import { openDemoAccounts } from '../accounts/demo.ts';
import { openDesk } from '../desk/desk.ts';
import type { Area } from './handlers.ts';
import { answerOperations } from './operations.ts';

await openDemoAccounts(); // tests use them as pupils

/** Encodes data as the app does: lists and records become JSON text. */
const asQuery = (data: object) =>
  Object.fromEntries(
    Object.entries(data)
      .filter(([, value]) => value !== undefined)
      .map(([key, value]) => [key, typeof value === 'object' ? JSON.stringify(value) : String(value)]),
  );

/** A server with the given areas, for tests. Requests are injected, so it needs no port. */
export function tryAreas(...areas: Area[]) {
  const app = fastify();
  answerOperations(app, areas);
  openDesk(
    app,
    areas.flatMap(({ panel }) => panel ?? []),
    { onLoopback: true, password: '' },
  );
  const headers = { host: 'localhost' };

  async function call<Name extends OperationName>(
    name: Name,
    data?: RequestOf<Name>,
    token?: string,
    remoteAddress = '127.0.0.1',
  ) {
    const { verb, role, path } = operations[name];
    const reply = await app.inject({
      method: verb,
      remoteAddress,
      url: `/servers/${role.replace('Api', '')}/${path}`,
      headers: {
        ...headers,
        ...(token && { authorization: token }),
        ...(remoteAddress !== '127.0.0.1' && { 'x-forwarded-for': remoteAddress }),
      },
      ...(verb === 'GET' ? { query: asQuery(data ?? {}) } : { payload: data ?? {} }),
    });
    return reply.json<ResponseOf<Name>>();
  }

  return {
    call,
    /** A logged-in user. `send` returns any response. `ask` expects code 200 and returns the data. */
    pupil(phone: string) {
      const account = findAccount(phone)!;
      const login = () => openSession(account).token;
      const send = <Name extends OperationName>(name: Name, data?: RequestOf<Name>) =>
        call(name, data, login());
      return {
        id: account.info.id,
        login,
        send,
        async ask<Name extends OperationName>(name: Name, data?: RequestOf<Name>): Promise<ReplyOf<Name>> {
          const { code, msg, data: reply } = await send(name, data);
          expect([name, code, msg]).toEqual([name, 200, '']);
          return reply;
        },
      };
    },
    /** Presses a button of the desk, such as `accounts/end`. */
    press: (control: string, input: Record<string, string> = {}, more = {}) =>
      app.inject({
        method: 'POST',
        url: `/desk/${control}`,
        headers: { ...headers, ...more },
        payload: input,
      }),
    desk: async (place: string, more = {}) =>
      (await app.inject({ url: `/desk/${place}`, headers: { ...headers, ...more } })).body,
  };
}
