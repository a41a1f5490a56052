import { expect, test } from 'vitest';
import { transcribe } from './dictation.ts';
import { say } from './testing.ts';

test.each([
  ['How do you spell it?', 'slt', 1],
  ['I am fine thank you.', 'rms', 1],
  ['What is your favorite season?', 'slt', 1.3],
  ['I have a little dog.', 'awb', 1.25],
  ['Help.', 'slt', 1.25],
  ['Fire.', 'rms', 1],
  ['Where am I?', 'slt', 1],
  ["I can't find my mother.", 'slt', 1], // "can" would be no call for help
  ['Yesterday I went to the zoo with my father.', 'slt', 1],
])(
  '"%s" is understood from the voice %s, raised %d times',
  { timeout: 60_000 },
  async (text, voice, raised) => {
    expect(await transcribe(await say(text.toLowerCase(), voice, raised))).toBe(text);
  },
);
