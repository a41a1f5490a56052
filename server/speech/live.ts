import { createHmac, timingSafeEqual } from 'node:crypto';
import type { LiveFrame } from '../../contract/records/speech.ts';
import type { Line } from '../http/sockets.ts';
import { settings } from '../settings.ts';
import { recognise } from './recogniser.ts';
import { loudnessOf, sampleRate } from './sound.ts';
import { voiceIn } from './voice.ts';

const moment = sampleRate / 100;
/** Hundredths of a second without a voice that end a sentence … */
const silence = 20;
/** … and with a voice, of which less is a knock. */
const shortest = 10;
/** As many are kept from before a sentence, which begins softly. */
const before = 30;
/** By so much of the sound a voice is told from the room. */
const memory = 500;
const longest = 15 * sampleRate;
/** So many sentences may wait to be heard. Who talks faster than that is no speaker. */
const mostWaiting = 5;

/** Seconds by which the clock of a device may be wrong. */
const longestDelay = 300;

/** Whether somebody has just signed an address with our key. */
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
 * Stands for the cloud service that writes along while somebody speaks. His sound comes in as 16-bit samples; each second
 * the running sentence goes back as it sounds by then, and once more when it is over.
 */
export function recogniseLive(line: Line, query: URLSearchParams, address: string) {
  const voice_id = query.get('voice_id') ?? '';
  const send = (frame: Omit<LiveFrame, 'voice_id'>) => line.send({ ...frame, voice_id });
  if (!isAddressSigned(address, query)) {
    send({ code: 4002, message: 'The signature is wrong or too old.' });
    return line.close();
  }
  send({ code: 0, message: 'success' });

  /** The running sentence, or the silence in which the next one may begin. */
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
