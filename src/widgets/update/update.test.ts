/*
 * Runs the update widget against a made-up version reply and looks at what the user gets: the
 * buttons offered and the message shown. `check` sets the phone type and the reply, mounts the
 * widget and asks for an update aloud, and the tests then press the first button where they need
 * the download. Stubs and the message are global, so they are reset around each test.
 */
import { mount } from '@vue/test-utils';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { packageInstaller } from '@/platform/bridges/packageInstaller.ts';
import { toastMessage } from '@/platform/overlays/toast.ts';
import AppUpdate from './AppUpdate.vue';

// The message lives in a module and outlasts a mounted widget, so without the reset the next test
// would find the old text.
afterEach(() => {
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
  toastMessage.value = undefined;
});

// With this global present the widget acts as the phone app. The browser test deletes it again.
beforeEach(() => void vi.stubGlobal('Capacitor', {}));

async function check(agent: 'Android' | 'iPhone', info: object) {
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(agent);
  // `info` is spread last, so a case names just the fields that differ from a reply without any
  // update.
  const data = { android_version: '', ios_version: '', android_need_update: 0, ios_need_update: 0, ...info };
  vi.stubGlobal('fetch', async () => Response.json({ code: 200, msg: '', data }));
  const widget = mount(AppUpdate);
  await widget.vm.checkUpdate({ silent: false });
  return widget;
}

// Each system reads its own fields: an iPhone ignores version 7.0.0 for Android, and also the
// Android flag that takes away the button for later. Parts compare as numbers, so 6.0.10 is newer,
// and 6.1.0b is not accepted as a version.
test.each([
  ['Android', { android_version: '6.0.10' }, ['立即更新', '稍后再说']],
  ['Android', { android_version: '6.1.0', android_need_update: 1 }, ['立即更新']],
  ['iPhone', { ios_version: '6.0.1', android_need_update: 1 }, ['立即更新', '稍后再说']],
  ['iPhone', { android_version: '7.0.0', ios_version: '6.0.0' }, []],
  ['Android', { android_version: '5.9.99' }, []],
  ['Android', { android_version: '6.1.0b' }, []],
] as const)('%s with %o offers %o', async (agent, info, buttons) => {
  const widget = await check(agent, info);
  expect(widget.findAll('button').map((button) => button.text())).toEqual(buttons);
  expect(toastMessage.value?.text).toBe(buttons.length ? undefined : '当前已是最新版本');
});

// An undefined outcome marks an address that is turned down before the installer is called, as it
// does not start with https.
test.each([
  ['https://example.com/app.apk', 'refused', '安装失败，请重试'],
  ['https://example.com/app.apk', 'unreachable', '下载失败，请检查网络'],
  ['http://example.com/app.apk', undefined, '未获取到下载地址，请稍后重试'],
  ['', undefined, '未获取到下载地址，请稍后重试'],
] as const)('a package at "%s" that is %s', async (address, outcome, told) => {
  const install = vi.spyOn(packageInstaller, 'install').mockResolvedValue(outcome ?? 'installed');
  const widget = await check('Android', { android_version: '6.1.0', android_url: address });
  await widget.find('button').trigger('click');
  await vi.waitFor(() => expect(toastMessage.value?.text).toBe(told));
  expect(install).toHaveBeenCalledTimes(outcome ? 1 : 0);
  // The offer is gone after a failure too, not just after a successful installation.
  expect(widget.findAll('button')).toHaveLength(0);
});

test('a browser always has the newest version, also when an update is compulsory for phones', async () => {
  Reflect.deleteProperty(globalThis, 'Capacitor');
  const widget = await check('Android', { android_version: '9.0.0', android_need_update: 1 });
  expect([widget.findAll('button').length, toastMessage.value?.text]).toEqual([0, '当前已是最新版本']);
});

// The installer is not mocked here, so its real code runs up to `window.open`. The returned object
// stands for a window that did open.
test('the system downloads and installs the package', async () => {
  const open = vi.spyOn(window, 'open').mockReturnValue({} as Window);
  const address = 'https://example.com/app.apk';
  const widget = await check('Android', { android_version: '6.1.0', android_url: address });
  await widget.find('button').trigger('click');
  await vi.waitFor(() => expect(open).toHaveBeenCalledWith(address, '_blank'));
  expect(toastMessage.value).toBeUndefined();
});
