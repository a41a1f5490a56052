import { execFileSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome'];

function onPath() {
  for (const folder of (process.env.PATH ?? '').split(delimiter)) {
    for (const name of names) if (existsSync(join(folder, name))) return join(folder, name);
  }
  return undefined;
}

/**
 * On Debian machines where this process is root, such as a CI machine, installs the browser and a Chinese font.
 */
function install() {
  if (process.getuid?.() !== 0 || !existsSync('/usr/bin/apt-get')) return;
  console.log('Installing chromium and a Chinese font …');
  const apt = (...args: string[]) =>
    execFileSync('apt-get', ['-qq', ...args], {
      stdio: ['ignore', 'ignore', 'inherit'],
      env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
    });
  apt('update');
  apt('install', '-y', '--no-install-recommends', 'chromium', 'fonts-noto-cjk');
}

/** The browser for the roads: the one in CHROMIUM, or one on the PATH, or a newly installed one. */
export function findBrowser() {
  const found = process.env.CHROMIUM ?? onPath();
  if (found) return found;
  install();
  const installed = onPath();
  if (!installed) throw new Error('Install Chromium or Chrome, or name one in the setting CHROMIUM.');
  return installed;
}
