import { takeOrders } from '../thread.ts';
import { startEngine } from './engine/engine.ts';
import { describeLanguage } from './language.ts';
import { asIntegers, decode } from './sound.ts';

const { dictionary, model } = describeLanguage();
const engine = await startEngine(dictionary);
engine.expectSentences('sentences', model);

takeOrders(async (mp3: Uint8Array) =>
  engine
    .hear('sentences', asIntegers(await decode(mp3)))
    .map(({ word }) => word)
    .filter((word) => /^[a-z']/.test(word)) // without pauses and noises
    .join(' '),
);
