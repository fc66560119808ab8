/*
 * Serves what lies under /demo/: the page's scripts are bundled by esbuild on each request, the
 * rest is sent from the page folder.
 */
import { build } from 'esbuild';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { join } from 'node:path';
import { sendFile, sendText } from '../scripts/static-files.ts';

const folder = join(import.meta.dirname, 'page');

/** Answers with the demo page's own files and leaves everything else to the app. */
export async function answerDemoPage(
  request: IncomingMessage,
  response: ServerResponse,
  path: string,
): Promise<boolean> {
  if (path === '/demo') {
    response.writeHead(301, { Location: '/demo/' }).end();
    return true;
  }
  // Only the listed names become entry points: /demo/maps/town.js is built from maps/town.ts.
  const script = /^\/demo\/(demo|outside|cards|film\/player|maps\/(?:script|town))\.js$/.exec(path)?.[1];
  if (script) {
    const entryPoints = [join(folder, `${script}.ts`)];
    // demo.ts awaits at its top level, which esbuild cannot put into an iife.
    const format = script === 'demo' || script === 'cards' ? 'esm' : 'iife';
    const { outputFiles } = await build({ entryPoints, bundle: true, minify: true, format, write: false });
    sendText(request, response, outputFiles[0].text, '.js');
    return true;
  }
  return path.startsWith('/demo/') && sendFile(request, response, folder, path.slice('/demo'.length));
}
