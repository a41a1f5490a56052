import { expect, test } from 'vitest';
import { signsOf } from './pronunciation.ts';

test.each([
  ['B ER D', '/bɜːrd/', 'b ɜːr d'],
  ['K AH P', '/kʌp/', 'k ʌ p'],
  ['T IY CH ER', '/ˈtiːtʃər/', 't iː tʃ ər'],
  ['Y UW N AH T', '/ˈjuːnɪt/', 'j u n ə t'], // pronounced differently from the phonetics
])('%s, heard for %s, is written %s', (way, phonetics, signs) => {
  expect(signsOf(way.split(' '), phonetics).join(' ')).toBe(signs);
});
