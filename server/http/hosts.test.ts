import { expect, test } from 'vitest';
import { isLocalRequest, originOf, withHost, withoutHost } from './hosts.ts';

test('pictures leave with the host by which the app found us; what a pupil wrote stays as it is', () => {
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
])('a call with %j has come to %s', (headers, origin) =>
  expect(originOf({ host: '10.0.0.2:5173', ...headers })).toBe(origin),
);

test.each([
  [true, { host: '127.0.0.1:5173', origin: 'http://127.0.0.1:5173' }],
  [true, { host: '[::1]:5173' }],
  [false, { host: 'school.example' }],
  [false, { host: '127.0.0.1.evil.example' }],
  [false, { host: 'localhost:5173', 'x-forwarded-proto': 'https' }],
  [false, { host: 'localhost:5173', forwarded: 'for=10.0.0.2' }],
])('it is %s that a request with %j was made for a user of this machine', (isLocal, headers) =>
  expect(isLocalRequest(headers)).toBe(isLocal),
);

test.each([
  ['http://10.0.0.2:5173/cdn/uploads/a.mp3', '/cdn/uploads/a.mp3'],
  ['/cdn/uploads/a.mp3', '/cdn/uploads/a.mp3'],
  ['https://elsewhere.example/b.mp3', 'https://elsewhere.example/b.mp3'],
])('%s comes back as %s', (address, path) => expect(withoutHost(address)).toBe(path));
