import { mount } from '@vue/test-utils';
import { expect, test, vi } from 'vitest';
import { h } from 'vue';
import { askModal, picturePreview, previewPictures, type OpenModal } from '@/platform/overlays/modal.ts';
import OverlayLayer from '@/platform/overlays/OverlayLayer.vue';
import { backRefused } from '@/platform/pages/stack.ts';
import SystemQuestion from './SystemQuestion.vue';

test("the system's back button closes popups, the newest first, before it closes pages", async () => {
  const layer = mount(OverlayLayer, {
    slots: { question: (props: { modal: OpenModal }) => h(SystemQuestion, props) },
  });
  const answer = askModal({ text: '是否切换?', confirm: '是', cancel: '否' });
  previewPictures(['/one.svg']);
  await vi.waitUntil(() => layer.findComponent({ name: 'van-image-preview' }).exists(), 10_000);

  expect(backRefused()).toBe(true);
  expect(picturePreview.value).toBeUndefined();
  await layer.vm.$nextTick();
  expect(backRefused()).toBe(true);
  expect(await answer).toBe(false);
  await layer.vm.$nextTick();
  expect(backRefused()).toBe(false);
  layer.unmount();
});
