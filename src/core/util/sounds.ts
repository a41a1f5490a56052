import { $config } from '../settings.ts';
import type { SoundKind } from '../stored.ts';

const clip = (ending: string) => (word: string) => `${$config.cdn}/qox/word/alvoice/${word}${ending}.mp3`;

export const wordVoiceUrl = clip('');
export const readingVoiceUrl = clip('-reading');
export const definitionVoiceUrl = clip('-definition');
export const sentenceVoiceUrl = clip('-sentence');
export const partOfSpeechVoiceUrl = clip('-partofspeech');
export const wordErrorVoiceUrl = clip('-error');

const music: Partial<Record<SoundKind, string>> = {
  menu: '/static/mp3/menu/1.mp3',
  game: '/static/mp3/game/1.mp3',
  rank: '/static/mp3/rank/1.mp3',
  finish: '/static/mp3/finish/finished.mp3',
};

/** The packaged music for a kind of page. */
export const getBackgroundMusic = (kind: SoundKind) => music[kind] ?? '';
