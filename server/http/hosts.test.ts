import { expect, test } from 'vitest';
import { isLocalRequest, originOf, withHost, withoutHost } from './hosts.ts';

test('paths of pictures get the host that the app has used, and texts by pupils are not changed', () => {
  const record = { img: '/cdn/a.svg', note: 'see "/cdn/" or /cdn/', list: ['/cdn/b.mp3'] };
  expect(JSON.parse(withHost(JSON.stringify(record), 'http://10.0.0.2:5173'))).toEqual({
    ...record,
    img: 'http://10.0.0.2:5173/cdn/a.svg',
    list: ['http://10.0.0.2:5173/cdn/b.mp3'],
  });
});

test.each([
  [{}, 'http://10.0.0.2:5173'],
  [{ 'x-forwarded-proto': 'https' }, 'https://10.0.0.2:5173'],
  [
    { 'x-forwarded-proto': 'https,http', 'x-forwarded-host': 'school.example, inner' },
    'https://school.example',
  ],
  [{ 'x-forwarded-host': 'a","b":"c' }, 'http://a'],
])('a request with the headers %j was sent to %s', (headers, origin) =>
  expect(originOf({ host: '10.0.0.2:5173', ...headers })).toBe(origin),
);

test.each([
  [true, { host: '127.0.0.1:5173', origin: 'http://127.0.0.1:5173' }],
  [true, { host: '[::1]:5173' }],
  [false, { host: 'school.example' }],
  [false, { host: '127.0.0.1.evil.example' }],
  [false, { host: 'localhost:5173', 'x-forwarded-proto': 'https' }],
  [false, { host: 'localhost:5173', forwarded: 'for=10.0.0.2' }],
])('isLocalRequest is %s for the headers %j', (isLocal, headers) =>
  expect(isLocalRequest(headers)).toBe(isLocal),
);

test.each([
  ['http://10.0.0.2:5173/cdn/uploads/a.mp3', '/cdn/uploads/a.mp3'],
  ['/cdn/uploads/a.mp3', '/cdn/uploads/a.mp3'],
  ['https://elsewhere.example/b.mp3', 'https://elsewhere.example/b.mp3'],
])('%s is stored as %s', (address, path) => expect(withoutHost(address)).toBe(path));
