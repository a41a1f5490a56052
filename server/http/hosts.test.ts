import { expect, test } from 'vitest';
import { withHost, withoutHost } from './hosts.ts';

test('pictures leave with the host by which the app found us; what a pupil wrote stays as it is', () => {
  const record = { img: '/cdn/a.svg', note: 'see "/cdn/" or /cdn/', list: ['/cdn/b.mp3'] };
  expect(JSON.parse(withHost(JSON.stringify(record), '10.0.0.2:5173'))).toEqual({
    ...record,
    img: 'http://10.0.0.2:5173/cdn/a.svg',
    list: ['http://10.0.0.2:5173/cdn/b.mp3'],
  });
});

test.each([
  ['http://10.0.0.2:5173/cdn/uploads/a.mp3', '/cdn/uploads/a.mp3'],
  ['/cdn/uploads/a.mp3', '/cdn/uploads/a.mp3'],
  ['https://elsewhere.example/b.mp3', 'https://elsewhere.example/b.mp3'],
])('%s comes back as %s', (address, path) => expect(withoutHost(address)).toBe(path));
