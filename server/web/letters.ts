import type { Panel } from '../desk/panel.ts';
import { KeptMap, newId } from '../store/index.ts';

const most = 50;
/** What people have written on the page for reports and feedback, and about words. */
const letters = new KeptMap<number, string>('letters');

export function keepLetter(text: string) {
  letters.set(newId('letters'), text);
  if (letters.size > most) letters.delete(letters.keys().next().value!);
}

export const lettersPanel: Panel = {
  name: 'letters',
  title: 'Reports and feedback',
  lines: () => [...letters.values()].toReversed(),
};
