import { mount } from '@vue/test-utils';
import { expect, test, vi } from 'vitest';
import { h } from 'vue';
import { askModal, picturePreview, previewPictures, type OpenModal } from '@/platform/overlays/modal.ts';
import OverlayLayer from '@/platform/overlays/OverlayLayer.vue';
import { backRefused } from '@/platform/pages/stack.ts';
import SystemQuestion from './SystemQuestion.vue';

const openLayer = () =>
  mount(OverlayLayer, {
    slots: { question: (props: { modal: OpenModal }) => h(SystemQuestion, props) },
    attachTo: document.body,
  });

test("the system's back button closes popups, the newest first, before it closes pages", async () => {
  const layer = openLayer();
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

test('the next question has new buttons, which a second press cannot hit, and the focus returns at the end', async () => {
  const page = document.body.appendChild(document.createElement('button'));
  page.focus();
  const layer = openLayer();
  void askModal({ text: '是否切换?' });
  void askModal({ text: '是否更新?' });
  await layer.vm.$nextTick();
  const button = layer.get('.action');
  await button.trigger('click');
  expect(layer.text()).toContain('是否更新?');
  expect(layer.get('.action').element).not.toBe(button.element);
  await layer.get('.action').trigger('click');
  expect(document.activeElement).toBe(page);
  layer.unmount();
  page.remove();
});
