import type { IncomingMessage, ServerResponse } from 'node:http';
import { fileURLToPath } from 'node:url';
import { sendFile } from '../scripts/static-files.ts';

const folder = fileURLToPath(new URL('page', import.meta.url));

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
  return path.startsWith('/demo/') && sendFile(request, response, folder, path.slice('/demo'.length));
}
