import { createHmac, timingSafeEqual } from 'node:crypto';
import type { LiveFrame } from '../../contract/records/speech.ts';
import type { Line } from '../http/sockets.ts';
import { settings } from '../settings.ts';
import { recognise } from './recogniser.ts';
import { loudnessOf, sampleRate } from './sound.ts';
import { voiceIn } from './voice.ts';

const moment = sampleRate / 100;
/** After this many hundredths of a second without a voice, a sentence ends. */
const silence = 20;
/** A sentence has at least this many hundredths of a second with a voice. A shorter sound is a knock. */
const shortest = 10;
/** Hundredths of a second that are kept before a sentence, because it may start quietly. */
const before = 30;
/** Hundredths of a second of sound from which the noise of the room is estimated. */
const memory = 500;
const longest = 15 * sampleRate;
/** The connection closes if more parts than this wait for the recogniser. Normal speech never gets that far. */
const mostWaiting = 5;

/** Seconds by which a device's clock may be wrong. */
const longestDelay = 300;

/** Whether the address has a valid and recent signature with the server's key. */
export function isAddressSigned(address: string, query: URLSearchParams) {
  const { secretId, secretKey } = settings.speech;
  const now = Date.now() / 1000;
  const isFresh = Number(query.get('timestamp')) < now + longestDelay && now < Number(query.get('expired'));
  if (!secretKey || query.get('secretid') !== secretId || !isFresh) return false;

  const sent = [...query]
    .filter(([name]) => name !== 'signature')
    .toSorted(([one], [other]) => (one < other ? -1 : 1))
    .map((pair) => pair.map(encodeURIComponent).join('='));
  const expected = createHmac('sha1', secretKey)
    .update(`${address}?${sent.join('&')}`)
    .digest();
  const given = Buffer.from(query.get('signature') ?? '', 'base64');
  return given.length === expected.length && timingSafeEqual(given, expected);
}

const samplesOf = (bytes: Buffer) =>
  Float32Array.from({ length: bytes.length >> 1 }, (_, index) => bytes.readInt16LE(2 * index) / 32_768);

/**
 * Replaces the cloud service for live speech recognition. The client sends 16-bit samples. The server sends the text of
 * the current sentence about once a second, and the final text at the end of the sentence.
 */
export function recogniseLive(line: Line, query: URLSearchParams, address: string) {
  const voice_id = query.get('voice_id') ?? '';
  const send = (frame: Omit<LiveFrame, 'voice_id'>) => line.send({ ...frame, voice_id });
  if (!isAddressSigned(address, query)) {
    send({ code: 4002, message: 'The signature is wrong or too old.' });
    return line.close();
  }
  send({ code: 0, message: 'success' });

  /** The current sentence, or the silence before the next one. */
  let sound = new Float32Array();
  let loudness: number[] = [];
  let heard = 0;
  let waiting = 0;

  async function hear(isOver: boolean) {
    heard = sound.length;
    waiting++;
    try {
      const text = await recognise(sound, { isUrgent: false, owner: line });
      const voice_text_str = isOver && text ? `${text}.` : text;
      send({ code: 0, result: { slice_type: isOver ? 2 : 1, voice_text_str } });
    } catch (problem) {
      console.error('A sentence could not be heard:', problem);
    }
    waiting--;
  }
  function keep(moments: number) {
    sound = sound.slice(-moments * moment);
    heard = 0;
  }

  return line.hearBytes((bytes) => {
    if (waiting > mostWaiting) return line.close();
    const samples = samplesOf(bytes);
    const longer = new Float32Array(sound.length + samples.length);
    longer.set(sound);
    longer.set(samples, sound.length);
    sound = longer;

    loudness = [...loudness, ...loudnessOf(samples)].slice(-memory);
    const voice = loudnessOf(sound).map(voiceIn(loudness));
    const pause = voice.length - 1 - voice.lastIndexOf(true);
    if (voice.filter(Boolean).length < shortest) {
      if (pause > before) keep(before);
    } else if (pause >= silence || sound.length > longest) {
      void hear(true);
      keep(silence);
    } else if (sound.length - heard > sampleRate && waiting === 0) {
      void hear(false);
    }
    return undefined;
  });
}
