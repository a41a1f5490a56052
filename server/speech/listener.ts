import { takeOrders } from '../thread.ts';
import { startEngine } from './engine/engine.ts';
import { describeLanguage } from './language.ts';
import { asIntegers, decode, resample, speechIn } from './sound.ts';

const { dictionary, model, usual } = describeLanguage();
const engine = await startEngine(dictionary);
engine.expectSentences('sentences', model);

const textOf = (sound: Float32Array) =>
  engine
    .hear('sentences', asIntegers(sound))
    .map(({ word }) => word)
    .filter((word) => /^[a-z']/.test(word)) // without pauses and noises
    .join(' ');

takeOrders(async (mp3: Uint8Array) => {
  const speech = speechIn(await decode(mp3));
  const text = textOf(speech);
  if (usual.has(text)) return text;
  // The engine has learnt from adults: slower, and so deeper, a child's voice is like theirs.
  const deeper = textOf(resample(speech, 1 / 1.2));
  return usual.has(deeper) ? deeper : text;
});
