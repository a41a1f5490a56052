import { takeOrders } from '../thread.ts';
import { startEngine } from './engine/engine.ts';
import { describeLanguage } from './language.ts';
import { asIntegers, decode, noise, resample, speechIn } from './sound.ts';

const { dictionary, model, requests, questions } = describeLanguage();
const engine = await startEngine(dictionary);
engine.expectSentences('sentences', model);

/** Recordings of few bits have holes wherever a sound is faint. The engine, which knows none, hears better over this. */
const hiss = noise(1, 0.0006);
const fillHoles = (sound: Float32Array) => sound.map((value, index) => value + hiss[index % hiss.length]!);

const textOf = (sound: Float32Array) =>
  engine
    .hear('sentences', asIntegers(fillHoles(sound)))
    .map(({ word }) => word)
    .filter((word) => /^[a-z']/.test(word)) // without pauses and noises
    .join(' ');

/** The engine has learnt from adults. Slower, and so deeper, the voices of children are like theirs. */
const paces = [1, 1 / 1.2, 1 / 1.3];

/** Where it could have been one question or another, both are told: "is it a bird or is it a bridge". */
takeOrders(async (mp3: Uint8Array) => {
  const speech = speechIn(await decode(mp3));
  const texts: string[] = [];
  for (const pace of paces) {
    const text = textOf(resample(speech, pace));
    if (requests.has(text) && text.includes(' ')) return text; // nothing else sounds like several of these words
    texts.push(text);
  }
  const asked = new Set(texts.filter((text) => questions.has(text)));
  if (asked.size > 0) return [...asked].join(' or ');
  return texts.find((text) => requests.has(text)) ?? texts[0]!;
});
