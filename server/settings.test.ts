/*
 * Checks which names a host gets in URLs.
 */
import { expect, test } from 'vitest';
import { namesOf } from './settings.ts';

test('a server on all addresses lists those that phones may reach, and localhost', () => {
  const names = namesOf('0.0.0.0');
  expect(names.at(-1)).toBe('localhost');
  for (const name of names.slice(0, -1)) expect(name).toMatch(/^(?!0\.|127\.)[\d.]+$/);
  // A specific host keeps its one name, but the colons of IPv6 need brackets before a port.
  expect(['192.168.1.7', 'localhost', '::1'].map(namesOf)).toEqual([
    ['192.168.1.7'],
    ['localhost'],
    ['[::1]'],
  ]);
});
