import { takeOrders } from '../thread.ts';
import { startEngine } from './engine/engine.ts';
import { describeLanguage } from './language.ts';
import { forLetters, likelihoods, paces } from './likeness.ts';
import { asIntegers, decode, resample, sampleRate, speechIn } from './sound.ts';
import { hasVoice } from './voice.ts';

const { short, dictionary, model, requests, questions } = describeLanguage();
const engine = await startEngine(dictionary);
engine.expectSentences('sentences', model);
engine.expectWords(short.map(({ way }) => way));
const shortSounds = short.map(({ way }) => way.split(' '));

const textOf = (sound: Float32Array) =>
  engine
    .hear('sentences', asIntegers(sound))
    .map(({ word }) => word)
    .filter((word) => /^[a-z']/.test(word)) // removes pauses and noises
    .join(' ');

/** Only this many seconds are recognised. No request takes longer. */
const longest = 15;

/** A letter or a single word with the silence around it takes less than this many seconds. */
const oneWord = 1.3;

const lengthOf = (text: string) => text.split(' ').length;
/**
 * A text with more words is not a request at any speed. Two words are added, because the engine sometimes recognises
 * too many.
 */
const mostWords = Math.max(...[...requests, ...questions].map(lengthOf)) + 2;

/**
 * Returns the text of a request. If it could be one of several questions, all are returned: "is it a bird or is it a
 * bridge".
 */
takeOrders(async (recording: Uint8Array | Float32Array) => {
  const take = recording instanceof Float32Array ? recording : await decode(recording, longest);
  const speech = speechIn(take);
  if (speech.length < oneWord * sampleRate && hasVoice(take)) {
    const likely = likelihoods(engine, shortSounds, speech, forLetters).map(
      (likelihood, index) => likelihood * short[index]!.share,
    );
    const { text } = short[likely.indexOf(Math.max(...likely))]!;
    if (!text.includes(' ')) return text;
  }
  const texts: string[] = [];
  for (const pace of paces) {
    const text = textOf(resample(speech, pace));
    if (requests.has(text) && text.includes(' ')) return text; // no other text sounds like a request of several words
    texts.push(text);
    if (lengthOf(text) > mostWords) break;
  }
  const asked = new Set(texts.filter((text) => questions.has(text)));
  if (asked.size > 0) return [...asked].join(' or ');
  return texts.find((text) => requests.has(text)) ?? texts[0]!;
});
