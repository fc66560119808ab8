import { spawnSync } from 'node:child_process';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { join } from 'node:path';
import { bakery } from '../demo-backend/organizations/bakery.ts';
import { buildApp, packFiles } from '../scripts/build.ts';
import { startDemoServer } from '../scripts/demo-server.ts';
import { sendFile } from '../scripts/static-files.ts';
import { benchStarts } from './load.ts';
import { benchMenu } from './menu.ts';
import { launchBrowser } from './phone.ts';
import { photographer } from './photos.ts';
import { secureFront } from './secure-front.ts';
import { benchTap } from './tap.ts';

// npm run bench [-- COUNT]: how fast the app starts and answers on a cheap phone. Absolute times differ from
// machine to machine, so the smallest page on the same frameworks is measured beside it.
const count = Number(process.argv[2] ?? 7);
const root = join(import.meta.dirname, '..');

await buildApp();
const ng = join(root, 'node_modules', '@angular', 'cli', 'bin', 'ng.js');
const built = spawnSync(process.execPath, [ng, 'build', 'floor'], { cwd: root, encoding: 'utf8' });
if (built.status !== 0) throw new Error(built.stderr);

const floorFiles = join(root, 'dist', 'floor', 'browser');
await packFiles(floorFiles);
const floorServer = createServer((request, response) => {
  const { pathname } = new URL(request.url ?? '/', 'http://localhost');
  if (!sendFile(request, response, floorFiles, pathname)) response.writeHead(404).end();
});
await new Promise<void>((listening) => floorServer.listen(0, listening));
const demo = await startDemoServer();
const browser = await launchBrowser();
const app = await secureFront(demo.url, photographer(browser));
const floor = await secureFront(`http://localhost:${(floorServer.address() as AddressInfo).port}`);
try {
  await benchStarts(
    browser,
    { url: `${app.url}/`, ready: 'app-main .blocks > *' },
    { url: `${floor.url}/`, ready: 'app-home ion-card' },
    count,
  );
  await benchTap(
    browser,
    'From a tap to the next page',
    {
      open: (page) => page.goto(`${app.url}/app/${bakery.id}/`),
      tap: 'app-main app-bottom-menu [data-action=sale_point_list]',
      content: 'ion-router-outlet > :not(app-main) ion-content',
    },
    count,
  );
  await benchMenu(browser, app.url, demo.world, count);
} catch (error) {
  const isClosed = String(error).includes('browser has been closed');
  console.error(
    isClosed ? '\nThe browser has closed. What stands above holds; for the rest, start again.' : error,
  );
  process.exitCode = 1;
}
await browser.close();
// The servers have connections left that would keep this running for a while.
process.exit();
