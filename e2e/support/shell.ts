/*
 * Builds the app for a given server and shows it in Chromium as if it were installed on an Android
 * phone. Requests to the app's origin are answered from the build folder, and a script changes the
 * browser's functions before the app's code runs. Native plugin calls go from the page to a
 * function in the test, which records them in an object that all devices of one packagedApp call
 * share. Builds and browsers are cleaned up when the test finishes.
 */
import { execFile } from 'node:child_process';
import { existsSync } from 'node:fs';
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { promisify } from 'node:util';
import type { BrowserContextOptions, Page } from 'playwright-core';
import { onTestFinished } from 'vitest';
import { browserWithMicrophone } from './microphone.ts';
import { openDevice } from './road.ts';

/** The origin of the phone app's pages on Android. */
export const origin = 'https://localhost';

/** The build variables for a phone app. */
const settingsFor = (server: string) => {
  // The room and match servers get the bare host name without a port, the other settings a full
  // address.
  const host = new URL(server).hostname;
  return {
    VITE_APP_API: `${server}/servers/app/`,
    VITE_APPLETS_API: `${server}/servers/applets/`,
    VITE_ESPORTS_API: `${server}/servers/esports/`,
    VITE_ROOM_SERVER: host,
    VITE_MATCH_SERVER: host,
    VITE_H5_LINK: `${server}/h5/#/`,
    VITE_CDN: `${server}/cdn`,
    VITE_SPEECH_ENDPOINT: `${server}/servers/speech/`,
  };
};

async function build(server: string) {
  const folder = await mkdtemp(join(tmpdir(), 'package-'));
  // Registered before the build, so that the folder also disappears if the build fails.
  onTestFinished(() => rm(folder, { recursive: true }));
  const command = ['node_modules/vite/bin/vite.js', 'build', '--logLevel', 'error', '--outDir', folder];
  const env = { ...process.env, NODE_ENV: 'production', ...settingsFor(server) };
  await promisify(execFile)(process.execPath, command, { env });
  return folder;
}

/** Removes the functions that Android's web view does not have, and adds those of the phone app. */
function becomeWebView() {
  // Playwright sends this function to the page as source text, so it can use nothing from the
  // module around it.
  for (const name of ['permissions', 'share', 'wakeLock']) Reflect.deleteProperty(Navigator.prototype, name);
  const refuse = () => Promise.reject(new DOMException('', 'NotAllowedError'));
  Object.assign(Clipboard.prototype, { readText: refuse, writeText: refuse });
  const plugin = (name: string, ...methods: string[]) => ({
    name,
    methods: methods.map((method) => ({ name: method, rtype: 'promise' })),
  });
  Object.assign(window, {
    androidBridge: {},
    Capacitor: {
      PluginHeaders: [plugin('Clipboard', 'read', 'write'), plugin('App', 'exitApp')],
      // Looks up shell on the window only when a call is made, and passes all arguments on
      // unchanged.
      nativePromise: (...call: unknown[]) =>
        (window as unknown as { shell: typeof callShell }).shell(...call),
    },
  });
}
/**
 * Exists for its type only; the real function is put on the window under the name shell.
 */
declare function callShell(...call: unknown[]): unknown;

/** Android phones with the installed phone app, connected to a server. */
export async function packagedApp(server: string) {
  const folder = await build(server);
  const { browser, say } = await browserWithMicrophone(
    '--disable-web-security', // in the phone app, native requests have no CORS limits
    '--allow-running-insecure-content', // as the shell's settings do
  );
  const shell = { clipboard: '', hasQuit: false };
  // Every call resolves to the clipboard's text, which matters only for read. A call without
  // options counts as an empty string.
  const call = (_plugin: string, method: string, { string = '' }: { string?: string } = {}) => {
    if (method === 'exitApp') shell.hasQuit = true;
    if (method === 'write') shell.clipboard = string;
    return { value: shell.clipboard };
  };
  return {
    say,
    shell,
    async open(options: BrowserContextOptions = {}): Promise<Page> {
      const page = await openDevice(options, browser);
      // The function, the script and the route must all be in place before the first navigation,
      // which is left to the caller.
      await page.context().exposeFunction('shell', call);
      await page.context().addInitScript(becomeWebView);
      await page.context().route(`${origin}/**`, (route) => {
        const file = join(folder, new URL(route.request().url()).pathname);
        // Only an existing file with an extension is sent as it is. Paths such as
        // /pages/games/index get index.html, so that the app's own router can open them.
        return route.fulfill({
          path: /\.\w+$/.test(file) && existsSync(file) ? file : join(folder, 'index.html'),
        });
      });
      return page;
    },
  };
}
