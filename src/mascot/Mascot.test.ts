import { mount } from '@vue/test-utils';
import { expect, test } from 'vitest';
import './art/index.ts'; // loaded in advance, because the tests end sooner than a lazy import
import Mascot from './Mascot.vue';

test.each([
  [{}, true],
  [{ skin: 'll8' }, true],
  [{ skin: 'XXX1' }, false],
  [{ skin: '' }, false],
  [{ skin: '', kind: 'basic' }, true],
] as const)('%j shows a mascot: %s', (props, shown) => {
  const mascot = mount(Mascot, { props, attachTo: document.body });
  expect(mascot.get('canvas').isVisible()).toBe(shown);
  expect(mascot.find('.donghuaType').exists()).toBe(false);
  mascot.unmount();
});

test('the state can be read in the hidden text', async () => {
  const mascot = mount(Mascot, { props: { state: 'donghua_ku' } });
  await mascot.setProps({ state: 'donghua_daiji' });
  expect(mascot.get('.mifeng .donghuaType').text()).toBe('donghua_daiji');
});
