import fastify from 'fastify';
import { expect, test, vi } from 'vitest';
import { operations, type OperationName } from '../../contract/index.ts';
import { createAccount, findAccount, openSession } from '../accounts/accounts.ts';
import { areas } from '../app.ts';
import { numeric, read, text } from './body.ts';
import { Refusal, type Area } from './handlers.ts';
import { answerOperations } from './operations.ts';
import { pageOf, readJson, type JsonText } from './query.ts';
import { tryAreas } from './testing.ts';

const { token } = openSession(findAccount('13900000001')!);

test('no operation fails when all its data is missing', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => undefined);
  const { call } = tryAreas(...areas);
  const names = areas.flatMap(({ visitors, users }) => Object.keys({ ...visitors, ...users }));
  const codes = new Map<string, number>();
  for (const name of names) codes.set(name, (await call(name as OperationName, undefined, token)).code);
  expect([...codes].filter(([, code]) => code === 500)).toEqual([]);
});

test('an error in a handler gives the status 500, and a refusal 200, whatever its code', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => undefined);
  const failures = { getConfigInfo: new Error('broken'), getBanner: new Refusal('not yet', 500) };
  const app = fastify();
  const visitors = Object.fromEntries(
    Object.entries(failures).map(([name, failure]) => [name, () => Promise.reject(failure)]),
  );
  answerOperations(app, [{ visitors }]);
  const statusOf = async (name: keyof typeof failures) => {
    const { verb, role, path } = operations[name];
    const url = `/servers/${role.replace('Api', '')}/${path}`;
    const reply = await app.inject({ method: verb, url, payload: verb === 'POST' ? {} : undefined });
    return [reply.statusCode, reply.json<{ code: number }>().code];
  };
  expect([await statusOf('getConfigInfo'), await statusOf('getBanner')]).toEqual([
    [500, 500],
    [200, 500],
  ]);
});

const odd = { text: 'x', number: 7, nothing: null, list: ['x'], record: { a: 1 }, record_in_list: [{}] };

test.each(Object.entries(odd))(
  'a POST request with any values, such as a %s, is handled or refused',
  async (_, value) => {
    vi.spyOn(console, 'error').mockImplementation(() => undefined);
    const user = createAccount('15600000077');
    const sent = new Proxy({}, { get: () => value, has: () => true });
    const failed = new Map<string, unknown>();
    for (const [name, handler] of areas.flatMap(({ visitors, users }) =>
      Object.entries({ ...visitors, ...users }),
    )) {
      if (operations[name as OperationName].verb === 'GET') continue;
      try {
        await (handler as (...args: unknown[]) => unknown)(sent, user, '127.0.0.1');
      } catch (problem) {
        if (!(problem instanceof Refusal)) failed.set(name, problem);
      }
    }
    expect([...failed]).toEqual([]);
  },
);

test('numbers may be sent as text and text as numbers, and unknown members are ignored', () => {
  const wanted = { phone: text, page: numeric, name: text };
  expect(read({ phone: 139, page: '2', more: {} }, wanted)).toEqual({ phone: '139', page: 2, name: '' });
  for (const phone of [{}, ['139'], true]) expect(() => read({ phone }, wanted)).toThrow(Refusal);
});

test('the data of a GET request is text, from which lists can be read', async () => {
  const seen = vi.fn(() => []);
  const area: Area = { visitors: { getRoomList: seen } };
  const query = { keyword: 7, page: 2, list: '["a"]' } as never;
  await tryAreas(area).call('getRoomList', query);
  const [data] = seen.mock.calls[0] as unknown as [Record<string, string>];
  expect([data.keyword, data.page, data.test]).toEqual(['7', '2', '']);
  expect(readJson(data.list as JsonText<string[]>)).toEqual(['a']);
  expect(readJson(data.test as JsonText<string[]>)).toBeUndefined();
});

test.each([
  [{ page: '2', limit: '2' }, [3, 4]],
  [{ pageNo: 3, pageSize: 2 }, [5]],
  [{ page: '', limit: '' }, [1, 2, 3, 4, 5]],
  [{ page: '-1', limit: '2' }, [1, 2]],
])('the page %j of a list', (asked, part) => {
  expect(pageOf([1, 2, 3, 4, 5], asked)).toEqual(part);
});
