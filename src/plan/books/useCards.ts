/*
 * Hands the words to the card page in two ways: the whole list through the global data, the first
 * word with the page's transmit data.
 */
import type { TransmitData } from '@contract/records/plan.ts';
import { $globalData } from '@/core/settings.ts';
import { usePage } from '@/platform/pages/index.ts';
import type { BookRow } from './books.ts';

/** Opens the cards of some words, beginning with one of them. */
export function useCards() {
  const { open } = usePage();
  return (words: BookRow[], first: BookRow, title: TransmitData['title']) => {
    // Replaces any earlier list, which the spelling test reads too.
    $globalData.wordListJson = JSON.stringify(words);
    const transmitData: TransmitData = { wordData: JSON.stringify(first), title, type: 'normal' };
    return open('/pages/planZin/wordClockDetailContentView', { transmitData });
  };
}
