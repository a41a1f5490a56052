import { afterEach, expect, test, vi } from 'vitest';
import { stored } from '@/core/stored.ts';
import { faceCapture, type FaceResult } from '@/platform/bridges/face/faceCapture.ts';
import { permissions } from '@/platform/bridges/permissions.ts';
import { openModals } from '@/platform/overlays/modal.ts';
import { useFace } from './useFace.ts';

afterEach(() => vi.restoreAllMocks());

function given(...outcomes: FaceResult[]) {
  const take = vi.spyOn(faceCapture, 'take');
  for (const outcome of outcomes) take.mockResolvedValueOnce(outcome);
  return take;
}

test('the first photo needs consent, the next one does not', async () => {
  const take = given({ code: 1, base64: 'first' }, { code: 1, base64: 'second' });
  const use = vi.fn();
  const { start, agree, isAsking, faceResult } = useFace([], use);
  await start();
  expect([isAsking.value, take.mock.calls.length]).toEqual([true, 0]);
  await agree();
  expect([isAsking.value, stored.get('notFirstFace')]).toEqual([false, '1']);
  await start();
  expect(use.mock.calls).toEqual([['first'], ['second']]);
  expect(faceResult.value).toBe('data:image/jpg;base64,second');
});

const overHttp = '这个网址不是 https 开头的，浏览器不让它使用摄像头和麦克风。';

test.each([
  [-2, '检测超时，请重试'],
  [-3, '未检测到面容，请重试'],
  [-4, '已取消面容采集'],
  [0, '面容采集失败，请重试'],
  [0, overHttp],
] as const)('outcome %i reads %s', async (code, text) => {
  vi.stubGlobal('navigator', { ...navigator, mediaDevices: text === overHttp ? undefined : {} });
  given({ code });
  const { agree, result } = useFace([], vi.fn());
  await agree();
  expect(result.value).toBe(text);
});

test.each([
  [false, '确认', 2, 0],
  [true, '前往设置', 1, 1],
])(
  'a camera refused for good: %s; "%s" tries again or leads to the settings',
  async (never, confirm, ...calls) => {
    const take = given({ code: -5, never }, { code: -4 });
    const settings = vi.spyOn(permissions, 'openSettings').mockResolvedValue();
    const done = useFace([], vi.fn()).agree();
    await vi.waitFor(() => expect(openModals[0]).toMatchObject({ title: '权限受限', confirm }));
    openModals[0]!.answer(true);
    await done;
    expect([take.mock.calls.length, settings.mock.calls.length]).toEqual(calls);
  },
);
