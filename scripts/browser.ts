import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';

/** The browser without a window: it runs the same pages in three quarters of the processor time. */
const shell = 'chromium-headless-shell';
const names = [shell, 'chromium', 'chromium-browser', 'google-chrome'];

/** The browser that tests and measurements run in: the one named in CHROMIUM, else the first on the path. */
export function findBrowser(): string | undefined {
  const folders = (process.env.PATH ?? '').split(delimiter);
  const candidates = names.flatMap((name) => folders.map((folder) => join(folder, name)));
  return process.env.CHROMIUM ?? candidates.find((file) => existsSync(file));
}

/** Finds the browser. Where the shell is missing and this user may install packages, it is installed first. */
export function provideBrowser(): string {
  const found = findBrowser();
  const isBest = !!process.env.CHROMIUM || found?.endsWith(shell);
  const mayInstall = process.getuid?.() === 0 && existsSync('/usr/bin/apt-get');
  if (!isBest && mayInstall) installShell();
  const browser = findBrowser();
  if (browser) return browser;
  const problem = mayInstall ? 'Chromium could not be installed.' : 'End-to-end tests need a browser.';
  throw new Error(`${problem} Install it (Debian: apt install ${shell}) or name it in CHROMIUM.`);
}

function installShell(): void {
  console.log('Installing Chromium ...');
  const apt = (...args: string[]) =>
    spawnSync('apt-get', ['-qq', ...args], {
      stdio: 'ignore',
      env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
    });
  apt('update');
  apt('install', '--yes', shell, 'fonts-liberation');
}
