import { mount } from '@vue/test-utils';
import { expect, test, vi } from 'vitest';
import GameHeader from './GameHeader.vue';

const play = vi.spyOn(HTMLMediaElement.prototype, 'play').mockResolvedValue();
vi.spyOn(HTMLMediaElement.prototype, 'pause').mockReturnValue();
const heard = () => {
  const players = play.mock.contexts as HTMLMediaElement[];
  play.mockClear();
  return players.map(({ src }) => (src.includes('sanmiao') ? 'last seconds' : 'tick'));
};

test('the clock ticks, is silent while the page speaks, and counts the last seconds', async () => {
  const header = mount(GameHeader, { props: { percentage: 100, downtime: 8 } });
  expect(heard()).toEqual([]);
  await header.setProps({ percentage: 90, downtime: 7 });
  await header.setProps({ downtime: 6 });
  expect(heard()).toEqual(['tick']);
  await header.setProps({ quiet: true, downtime: 5 });
  expect(heard()).toEqual([]);
  await header.setProps({ quiet: false });
  expect(heard()).toEqual(['tick']);
  await header.setProps({ downtime: 4 });
  await header.setProps({ downtime: 3 });
  expect(heard()).toEqual(['last seconds']);
});
