import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';

/** The shell without a window comes first: it runs the same pages in half the time. */
const names = ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome'];

/** The browser that tests and measurements run in: the one named in CHROMIUM, else the first on the path. */
export function findBrowser(): string | undefined {
  const folders = (process.env.PATH ?? '').split(delimiter);
  const candidates = names.flatMap((name) => folders.map((folder) => join(folder, name)));
  return process.env.CHROMIUM ?? candidates.find((file) => existsSync(file));
}

/** Finds the browser, or installs it where this user may install packages. */
export function provideBrowser(): string {
  const found = findBrowser();
  if (found) return found;
  const howTo = 'Install Chromium (Debian: apt install chromium-headless-shell) or name it in CHROMIUM.';
  const mayInstall = process.getuid?.() === 0 && existsSync('/usr/bin/apt-get');
  if (!mayInstall) throw new Error(`End-to-end tests need a browser. ${howTo}`);
  console.log('Installing Chromium ...');
  const apt = (...args: string[]) =>
    spawnSync('apt-get', ['-qq', ...args], {
      stdio: 'ignore',
      env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
    });
  apt('update');
  apt('install', '--yes', 'chromium-headless-shell', 'fonts-liberation');
  const installed = findBrowser();
  if (!installed) throw new Error(`Chromium could not be installed. ${howTo}`);
  return installed;
}
