import { takeOrders } from '../thread.ts';
import { flite } from './flite.ts';
import { encodeMp3 } from './mp3.ts';

/** The text of a clip: phrases with a pause between them. A pace of 1 is everyday speech, and less is slower. */
export interface Script {
  language: 'en' | 'zh';
  phrases: string[];
  pace: number;
}

const BREATH_SECONDS = 0.5;
const SILENCE = 0.002;
const LOUDNESS = 0.2;
const HIGHEST_PEAK = 0.84;

/** Words that the English voice pronounces wrongly, with spellings that it reads correctly. */
const readAs: Record<string, string> = {
  advertisement: 'advertizement',
  birdcage: 'bird-cage',
  buffet: 'buffay',
  caterpillar: 'catterpillar',
  centimetre: 'centimeter',
  cosy: 'cozy',
  emoji: 'imoji',
  friday: 'fry-day',
  headteacher: 'head-teacher',
  hummus: 'hoomus',
  humour: 'humor',
  kilometre: 'kilometer',
  kimono: 'kimonoh',
  labourer: 'laborer',
  litre: 'liter',
  live: 'liv',
  lives: 'livz',
  metre: 'meter',
  monday: 'mun-day',
  ms: 'miz',
  neighbourhood: 'neighborhood',
  octopus: 'octopuss',
  offence: 'offense',
  organise: 'organize',
  organiser: 'organizer',
  petrol: 'petral',
  practise: 'practice',
  pretzel: 'pretsel',
  reading: 'reeding',
  realise: 'realize',
  retell: 'ree-tell',
  reuse: 'ree-yooz',
  rewind: 'ree-wined',
  rucksack: 'ruck-sack',
  saturday: 'satter-day',
  sceptical: 'skeptical',
  schoolbag: 'school-bag',
  thursday: 'thurs-day',
  tissue: 'tishoo',
  toothache: 'toothake',
  tuesday: 'tooz-day',
  vehicle: 'vee-ickle',
  wednesday: 'wens-day',
  wonton: 'wontahn',
  wound: 'woond',
  yoghurt: 'yogurt',
};

/**
 * Words with two pronunciations. Within a sentence the voice mostly chooses the right one. A single word needs the
 * spelling for the meaning that the word bank explains.
 */
const readAloneAs: Record<string, string> = {
  abuse: 'uh-byooz',
  advocate: 'advocait',
  associate: 'asso-see-ate',
  close: 'cloze',
  combine: 'cumbine',
  concrete: 'con-creet',
  conduct: 'condukt',
  decrease: 'decreece',
  digest: 'dygest',
  dr: 'doctor',
  excuse: 'excuze',
  exploit: 'ixploit',
  export: 'ixport',
  finance: 'fynance',
  graduate: 'gradju-ate',
  import: 'importe',
  impress: 'impresse',
  lead: 'leed',
  learned: 'learnid',
  object: 'ob-ject',
  polish: 'pole-ish',
  read: 'reed',
  refuse: 'rifuze',
  reject: 'rejecte',
  sow: 'so',
  use: 'yooz',
};

/** Looks a word up. Words such as "constructor" are properties of every object, so this needs `hasOwn`. */
const spokenAs = (table: Record<string, string>, text: string) => {
  const word = text.toLowerCase();
  return Object.hasOwn(table, word) ? table[word]! : undefined;
};

/** Speaks one phrase and returns a WAV file. */
async function say(phrase: string, { language, pace }: Script): Promise<Buffer> {
  if (language === 'en') {
    const text =
      spokenAs(readAloneAs, phrase) ??
      phrase.replaceAll('’', "'").replace(/[a-z]+/gi, (word) => spokenAs(readAs, word) ?? word);
    return flite('-voice', 'slt', '--setf', `duration_stretch=${1 / pace}`, '-t', text);
  }
  const { default: espeak } = await import('espeak-ng');
  const speed = String(Math.round(150 * pace));
  const { FS } = await espeak({ arguments: ['-v', 'cmn', '-s', speed, '-w', 'sound.wav', '--', phrase] });
  return Buffer.from(FS.readFile('sound.wav'));
}

function loudness(samples: Float32Array): number {
  return Math.sqrt(samples.reduce((sum, value) => sum + value * value, 0) / samples.length);
}

/** The sound of a phrase without the silence around it. */
function voiceIn(wav: Buffer, sampleRate: number): Float32Array {
  const samples = Float32Array.from(
    { length: (wav.length - 44) >> 1 },
    (_, index) => wav.readInt16LE(44 + 2 * index) / 32768,
  );
  const moment = Math.round(sampleRate / 100);
  const voiced = Array.from(
    { length: Math.floor(samples.length / moment) },
    (_, index) => loudness(samples.subarray(index * moment, (index + 1) * moment)) > SILENCE,
  );
  return samples.subarray(
    Math.max(0, voiced.indexOf(true)) * moment,
    (voiced.lastIndexOf(true) + 4) * moment,
  );
}

/** Gives the speech in every clip the same loudness. Pauses do not count. */
function level(sound: Float32Array): Float32Array {
  const voice = sound.filter((value) => Math.abs(value) > 5 * SILENCE);
  if (voice.length === 0) return sound;
  const peak = voice.reduce((highest, value) => Math.max(highest, Math.abs(value)), 0);
  const gain = Math.min(LOUDNESS / loudness(voice), HIGHEST_PEAK / peak);
  return sound.map((value) => value * gain);
}

async function record(script: Script): Promise<Buffer> {
  const parts: Float32Array[] = [];
  const said = new Map<string, Buffer>();
  let sampleRate = 0;
  for (const phrase of script.phrases) {
    const wav = said.get(phrase) ?? (await say(phrase, script));
    said.set(phrase, wav);
    sampleRate = wav.readUInt32LE(24);
    if (parts.length > 0) parts.push(new Float32Array(BREATH_SECONDS * sampleRate));
    parts.push(voiceIn(wav, sampleRate));
  }
  const sound = new Float32Array(parts.reduce((length, part) => length + part.length, 0));
  let at = 0;
  for (const part of parts) {
    sound.set(part, at);
    at += part.length;
  }
  return encodeMp3(level(sound), sampleRate, 48);
}

takeOrders(record);
