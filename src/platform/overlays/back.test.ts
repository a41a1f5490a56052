import { mount } from '@vue/test-utils';
import { expect, test, vi } from 'vitest';
import { backRefused } from '../pages/stack.ts';
import { askModal, picturePreview, previewPictures } from './modal.ts';
import OverlayLayer from './OverlayLayer.vue';

test("the system's back closes what lies above the pages, the newest first, before it reaches them", async () => {
  const layer = mount(OverlayLayer);
  const answer = askModal({ text: '是否切换?', confirm: '是', cancel: '否' });
  previewPictures(['/one.svg']);
  await vi.waitFor(() => expect(layer.findComponent({ name: 'van-image-preview' }).exists()).toBe(true));

  expect(backRefused()).toBe(true);
  expect(picturePreview.value).toBeUndefined();
  await layer.vm.$nextTick();
  expect(backRefused()).toBe(true);
  expect(await answer).toBe(false);
  await layer.vm.$nextTick();
  expect(backRefused()).toBe(false);
  layer.unmount();
});
