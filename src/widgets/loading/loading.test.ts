import { mount } from '@vue/test-utils';
import { expect, test, vi } from 'vitest';
import { h } from 'vue';
import LoadingPopup from './LoadingPopup.vue';
import LoadingSpinner from './LoadingSpinner.vue';

async function draw(typeCode?: string) {
  const spinner = mount(LoadingSpinner, { props: { typeCode } });
  await vi.dynamicImportSettled();
  return spinner;
}

test('each of the thirty-one codes draws its own spinner, and only the ball cradle has an ARIA role', async () => {
  const codes = Array.from({ length: 31 }, (_, index) => `loader${index + 1}`);
  const spinners = await Promise.all(codes.map(draw));
  expect(new Set(spinners.map((spinner) => spinner.html())).size).toBe(31);
  expect(codes.filter((_, index) => spinners[index]!.find('[role]').exists())).toEqual(['loader21']);
  expect((await draw()).html()).toBe(spinners[0]!.html());
});

test.each(['', 'Loader5', 'loader05', 'loader5 ', 'loader0', 'loader32', 'constructor'])(
  'the code "%s" draws nothing',
  async (code) => {
    expect((await draw(code)).find('*').exists()).toBe(false);
  },
);

test('a tap on the close icon reaches the page, and no other tap does', async () => {
  const closeLoading = vi.fn();
  const tapPage = vi.fn();
  const page = mount(
    (props: { isShowClose?: boolean; msg?: string }) =>
      h('main', { onClick: tapPage }, h(LoadingPopup, { ...props, onCloseLoading: closeLoading })),
    { props: {} },
  );
  await page.find('div').trigger('click');
  expect(page.find('button').exists()).toBe(false);

  await page.setProps({ isShowClose: true, msg: '出题中...' });
  expect(page.text()).toBe('出题中...');
  await page.find('button').trigger('click');
  expect(closeLoading).toHaveBeenCalledOnce();
  expect(tapPage).not.toHaveBeenCalled();
});
