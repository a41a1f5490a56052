import { expect, test } from 'vitest';
import { nameOf } from './settings.ts';

test('a server on all addresses is linked to by one that phones can reach', () => {
  expect(nameOf('0.0.0.0')).toMatch(/^(localhost|(?!0\.|127\.)[\d.]+)$/);
  expect(['192.168.1.7', 'localhost', '::1'].map(nameOf)).toEqual(['192.168.1.7', 'localhost', '[::1]']);
});
