import { stored, type SoundKind, type Stored } from '@/core/stored.ts';

type SwitchKey = `${'fayinguan' | 'yinyue' | 'yinxiao'}_volume_status`;
type VolumeKey = { [Key in keyof Stored]: Stored[Key] extends number ? Key : never }[keyof Stored];

/** Earlier versions stored switches as 1 and 0. */
export const isSwitchedOn = (key: SwitchKey) => [true, 1].includes(stored.get(key)!);
const isSwitchedOff = (key: SwitchKey) => [false, 0].includes(stored.get(key)!);

export function storedVolume(key: VolumeKey, usual: number) {
  const value = stored.get(key);
  return typeof value === 'number' && value >= 0 ? Math.min(value, 1) : usual;
}

/** Volume of spoken words, sentences and definitions. */
export const voiceVolume = () =>
  isSwitchedOff('fayinguan_volume_status') ? 0 : storedVolume('fayinguan_volume_value', 0.7);

/** Volume of the sounds for right and wrong answers. */
export const effectsVolume = () =>
  isSwitchedOff('yinxiao_volume_status') ? 0 : storedVolume('yinxiao_volume_value', 0.5);

const musicVolumes: Record<SoundKind, () => number> = {
  menu: () => storedVolume('background_volume_of_menu', 0.5),
  game: () => storedVolume('background_volume_of_game', 0.1),
  rank: () => storedVolume('background_volume_of_rank', 0.5),
  finish: () => 0.1,
  '': () => 0,
};

/** There is no music until its switch is on, so it is silent before the first login. */
export const musicVolume = (kind: SoundKind) =>
  isSwitchedOn('yinyue_volume_status') ? (musicVolumes[kind]?.() ?? 0) : 0;
