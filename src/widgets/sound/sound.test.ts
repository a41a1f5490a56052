/*
 * Checks both directions of the sound settings: how stored switches and values turn into the three
 * volumes, and what the settings popup writes back. Each test starts with an empty localStorage
 * and puts in just the settings it needs, so a key left out of a case stands for a setting that
 * was never stored.
 */
import { mount } from '@vue/test-utils';
import { Slider, Switch } from 'vant';
import { beforeEach, expect, test } from 'vitest';
import { stored, type Stored } from '@/core/stored.ts';
import { closeTopLayer } from '@/platform/overlays/back.ts';
import SoundSettings from './SoundSettings.vue';
import { effectsVolume, musicVolume, voiceVolume } from './volumes.ts';

beforeEach(() => localStorage.clear());

const keep = (settings: Partial<Stored>) => {
  for (const [key, value] of Object.entries(settings)) stored.set(key as keyof Stored, value);
};

// Voice and effects sound unless switched off, but music needs a switch that is on, so empty
// settings give 0.7, 0.5 and 0. A stored 0 is a real volume and stays 0, while -1 is out of range
// and gives the usual 0.7.
test.each<[Partial<Stored>, voice: number, effects: number, menu: number]>([
  [{}, 0.7, 0.5, 0],
  [{ yinyue_volume_status: true, background_volume_of_menu: 0.8 }, 0.7, 0.5, 0.8],
  [{ yinyue_volume_status: 1 }, 0.7, 0.5, 0.5],
  [{ yinyue_volume_status: false, yinxiao_volume_status: false, fayinguan_volume_status: false }, 0, 0, 0],
  [{ yinxiao_volume_status: 0, fayinguan_volume_value: -1 }, 0.7, 0, 0],
  [{ yinxiao_volume_value: 0, fayinguan_volume_value: 1 }, 1, 0, 0],
])('%o', (settings, voice, effects, menu) => {
  keep(settings);
  expect([voiceVolume(), effectsVolume(), musicVolume('menu')]).toEqual([voice, effects, menu]);
});

test('the popup stores each change at once, and the music of games is quieter than other music', async () => {
  keep({ yinyue_volume_status: true, yinxiao_volume_status: true });
  const popup = mount(SoundSettings);
  const [, music] = popup.findAllComponents(Slider);
  // The value has a tiny excess, and the stored volumes must come out as exactly 0.73.
  music!.vm.$emit('update:modelValue', 0.7300001);
  expect([stored.get('yinyue_volume_value'), stored.get('background_volume_of_rank')]).toEqual([0.73, 0.73]);
  expect(stored.get('background_volume_of_game')).toBeCloseTo(0.33);

  await popup.findAllComponents(Switch)[1]!.trigger('click');
  expect(stored.get('yinyue_volume_status')).toBe(false);
  expect(musicVolume('menu')).toBe(0);
});

// True means that a layer took the back press, and the popup answers it with a single confirm
// event.
test("the system's back button closes the popup and does not reach the game below", () => {
  const popup = mount(SoundSettings);
  expect([closeTopLayer(), popup.emitted('confirm')?.length]).toEqual([true, 1]);
  popup.unmount();
});
