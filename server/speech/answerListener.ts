import { rightSentences } from '../assessment/subjects.ts';
import { words } from '../words/index.ts';
import { spoken } from './shortForms.ts';
import { takeOrders } from '../thread.ts';
import { openHearing, type Found, type Stretch } from './hearing.ts';
import { everydayTexts, often } from './language.ts';
import { speechIn } from './sound.ts';
import { hasVoice } from './voice.ts';

/** Words that pupils may need for their own answers. */
const simple = words.filter(({ level, topic }) => level <= 3 && topic !== 'grammar');

/** Expects sentences about the subjects of the tests, because most answers are about the question. */
const { hear } = await openHearing([
  ...often(1, [...everydayTexts(), ...spoken(rightSentences()), ...simple.map(({ spelling }) => spelling)]),
  ...often(3, rightSentences()),
]);

/** Returns the words of one part of an answer. */
takeOrders(({ sound, paces }: Stretch): Found =>
  hasVoice(sound, 'answer') ? hear(speechIn(sound), paces) : { heard: [], pace: 1 },
);
