import type { Panel } from '../desk/panel.ts';
import { KeptMap, newId } from '../store/index.ts';

const most = 50;
interface Letter {
  text: string;
  /** The id of the user; all who write without a login count as one sender. */
  sender?: number;
}

/** What users have sent as reports, feedback or faults of words. Earlier versions stored only the text. */
const letters = new KeptMap<number, Letter | string>('letters');
const senderOf = (letter: Letter | string) => (typeof letter === 'string' ? undefined : letter.sender);

/** The oldest letter of the sender with the most letters, so that one sender cannot push out the letters of others. */
function oldestOfMost() {
  const counts = new Map<number | undefined, number>();
  for (const sender of [...letters.values()].map(senderOf)) counts.set(sender, (counts.get(sender) ?? 0) + 1);
  const highest = Math.max(...counts.values());
  return [...letters].find(([, letter]) => counts.get(senderOf(letter)) === highest)![0];
}

export function keepLetter(text: string, sender?: number) {
  letters.set(newId('letters'), { text, sender });
  if (letters.size > most) letters.delete(oldestOfMost());
}

export const lettersPanel: Panel = {
  name: 'letters',
  title: 'Reports and feedback',
  lines: () =>
    [...letters.values()].toReversed().map((letter) => (typeof letter === 'string' ? letter : letter.text)),
};
