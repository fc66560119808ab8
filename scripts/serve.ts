/*
 * Builds the app and serves it with its demo on the port given as first argument. With --dev,
 * Angular's development server runs as a child on a second port, which is handed to
 * startDemoServer; otherwise the app is built once beforehand. The addresses are printed last,
 * when both are done.
 */
import { spawn } from 'node:child_process';
import { type AddressInfo, createServer } from 'node:net';
import { join } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import { buildApp, buildPageScripts, developedScripts } from './build.ts';
import { startDemoServer } from './demo-server.ts';

const port = Number(process.argv[2]);
const isDevelopment = process.argv.includes('--dev');

/** Starts the development server, which builds anew and reloads the page whenever a source changes. */
async function startDevelopment(): Promise<number> {
  console.log('Building the app ...');
  await buildPageScripts(developedScripts);
  const developmentPort = await findFreePort();
  const ng = join(import.meta.dirname, '..', 'node_modules', '@angular', 'cli', 'bin', 'ng.js');
  const development = spawn(process.execPath, [ng, 'serve', '--port', String(developmentPort)], {
    // Its own address would mislead: the app needs what stands beside it here. Errors still show.
    stdio: ['ignore', 'ignore', 'inherit'],
    env: { ...process.env, PORT: undefined },
  });
  // Neither process outlives the other: if the child ends, so does this one, with the child's
  // code, and an exit here kills the child.
  development.on('exit', (code) => process.exit(code ?? 1));
  process.on('exit', () => development.kill());
  // fetch fails as long as nothing listens there; the first answer of whatever status ends the
  // waiting.
  while (!(await fetch(`http://localhost:${developmentPort}`).catch(() => null))) await wait(300);
  return developmentPort;
}

async function findFreePort(): Promise<number> {
  // Port 0 lets the system choose a free one. The probe has to be closed before the development
  // server can listen there.
  const probe = createServer();
  await new Promise<void>((listening) => probe.listen(0, listening));
  const { port } = probe.address() as AddressInfo;
  await new Promise((closed) => probe.close(closed));
  return port;
}

// Left to itself, a signal would end the process without its "exit" event, and the development
// server would run on.
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => process.exit());
try {
  const developmentPort = isDevelopment ? await startDevelopment() : undefined;
  if (!developmentPort) await buildApp();
  const { url } = await startDemoServer({ port, developmentPort });
  console.log(`\nBegin here:     ${url}/demo/\nThe app alone:  ${url}/\n`);
} catch (error) {
  console.error(error instanceof Error ? error.message : error);
  process.exit(1);
}
