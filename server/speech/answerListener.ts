import { rightSentences } from '../assessment/subjects.ts';
import { words } from '../words/index.ts';
import { spoken } from './shortForms.ts';
import { takeOrders } from '../thread.ts';
import { openHearing, type Found, type Stretch } from './hearing.ts';
import { everydayTexts, often } from './language.ts';
import { speechIn } from './sound.ts';
import { hasVoice } from './voice.ts';

/** Words that pupils may need for an answer of their own. */
const simple = words.filter(({ level, topic }) => level <= 3 && topic !== 'grammar');

/** Pupils mostly answer in sentences about what they were asked. */
const { hear } = await openHearing([
  ...often(1, [...everydayTexts(), ...spoken(rightSentences()), ...simple.map(({ spelling }) => spelling)]),
  ...often(3, rightSentences()),
]);

/** Tells what is heard in a part of an answer. */
takeOrders(({ sound, paces }: Stretch): Found =>
  hasVoice(sound, 'story') ? hear(speechIn(sound), paces) : { heard: [], pace: 1 },
);
