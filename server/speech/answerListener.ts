import { rightSentences } from '../assessment/subjects.ts';
import { takeOrders } from '../thread.ts';
import { openHearing, type Found, type Stretch } from './hearing.ts';
import { everydayTexts, often } from './language.ts';
import { speechIn } from './sound.ts';
import { hasVoice } from './voice.ts';

/** Pupils answer in whole sentences, mostly about what they were asked. */
const { hear } = await openHearing([...often(1, everydayTexts()), ...often(3, rightSentences())]);

/** Tells what is heard in a part of an answer. */
takeOrders(({ sound, paces }: Stretch): Found =>
  hasVoice(sound, 'story') ? hear(speechIn(sound), paces) : { heard: [], pace: 1 },
);
