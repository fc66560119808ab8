/*
 * Answers everything under one address. A request goes to the demo backend first, then to the demo
 * page, and only what both decline is looked up as a path of the app. The app's files come from
 * the last build or, with `developmentPort`, from a development server, whose socket is tunnelled
 * as well. Backend, pages and caller share one `World`.
 */
import { readFileSync } from 'node:fs';
import { createServer, type IncomingMessage, request as forward, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { join } from 'node:path';
import type { Duplex } from 'node:stream';
import { createBackend, originOf } from '../demo-backend/backend.ts';
import { type Manner, World } from '../demo-backend/world.ts';
import { answerDemoPage } from '../demo-page/answer.ts';
import { appPath, environmentScript, hostPage, logoAddress } from '../demo-page/host-page.ts';
import { builtApp, developedScripts, scriptPolicy } from './build.ts';
import { sendFile, sendText } from './static-files.ts';

/** The app waits for its settings: from the second start on it takes the last ones, and the browser asks for new ones. */
const settingsCache = 'max-age=0, stale-while-revalidate=2592000';

export interface DemoServer {
  url: string;
  /**
   * The very object the backend works on: what a caller changes here shows in the next answers.
   */
  world: World;
  close(): Promise<void>;
}

interface Options {
  /** Any free one, if none is given. */
  port?: number;
  /** Where the app's files come from in place of the last build: the port of a development server. */
  developmentPort?: number;
  manner?: Manner;
}

/** The app, its demo backend and the demo page under one address. */
export async function startDemoServer({
  port = 0,
  developmentPort,
  manner = 'kind',
}: Options = {}): Promise<DemoServer> {
  const world = new World();
  world.manner = manner;
  const backend = createBackend(world);

  async function answer(request: IncomingMessage, response: ServerResponse): Promise<void> {
    // A true result means that the response is taken care of; nothing below may touch it then.
    if (await backend(request, response)) return;
    const { pathname } = new URL(request.url ?? '/', 'http://localhost');
    if (await answerDemoPage(request, response, pathname)) return;

    const { path, ...app } = appPath(world, pathname);
    const { organization } = app;
    if (path === '/environment.js') {
      const settings = environmentScript(world, app, originOf(request));
      sendText(request, response, settings, '.js', settingsCache);
    } else if (path === '/logo.svg') {
      response.writeHead(302, { Location: logoAddress(organization) }).end();
    } else if (developmentPort) {
      // The scripts beside the app are tried first, and all else goes to the development server.
      if (!sendFile(request, response, developedScripts, path)) {
        passOn(developmentPort, request, response, path);
      }
    } else if (path === '/') {
      // Page and policy are read anew for each request, so a new build needs no restart. They
      // belong together: the policy holds the hashes of the scripts within the built page.
      const page = readFileSync(join(builtApp, 'index.html'), 'utf8');
      response.setHeader('Content-Security-Policy', readFileSync(scriptPolicy, 'utf8'));
      sendText(request, response, hostPage(page, organization), '.html');
    } else if (!sendFile(request, response, builtApp, path)) {
      response.writeHead(404, { 'Content-Type': 'text/plain' }).end('Not found');
    }
  }

  const server = createServer((request, response) => {
    // Part of the answer may be on its way already, so the connection is cut instead of sending a
    // status.
    answer(request, response).catch((error: unknown) => {
      console.error(error);
      response.destroy();
    });
  });
  // The development server tells the page over a socket of its own when to load anew.
  if (developmentPort) {
    server.on('upgrade', (request, socket: Duplex, head) => {
      // The browser's own headers go along, since the handshake's answer is computed from its key.
      const onward = forward({ port: developmentPort, path: request.url, headers: request.headers });
      onward.on('upgrade', (answer, appSocket, appHead) => {
        // Names and values alternate in `rawHeaders`: 'Upgrade', 'websocket' becomes one line
        // 'Upgrade: websocket'. Node hands over a bare socket here, so the head is written by
        // hand.
        const headers = answer.rawHeaders.map((text, i) => text + (i % 2 ? '\r\n' : ': ')).join('');
        socket.write(`HTTP/1.1 101 Switching Protocols\r\n${headers}\r\n`);
        // Bytes that came together with the headers go back to the front of each socket before the
        // pipes start; otherwise the first messages would be lost.
        appSocket.unshift(appHead);
        socket.unshift(head);
        appSocket.pipe(socket).pipe(appSocket);
        // An error at one end closes both, and without a listener it would end the process.
        for (const end of [socket, appSocket])
          end.on('error', () => [socket, appSocket].map((s) => s.destroy()));
      });
      onward.on('error', () => socket.destroy());
      onward.end();
    });
  }
  await new Promise<void>((listening, failed) => {
    server.once('error', failed).listen(port, listening);
  });
  // Read only after listening has begun: with port 0 the system has chosen the number by then.
  return {
    url: `http://localhost:${(server.address() as AddressInfo).port}`,
    world,
    close: () =>
      new Promise((closed) => {
        server.close(() => closed());
        // Connections kept alive would otherwise hold up the end of `close`.
        server.closeAllConnections();
      }),
  };
}

function passOn(port: number, request: IncomingMessage, response: ServerResponse, path: string): void {
  // `path` comes from the bare pathname, so the query is added again from the request.
  const { search } = new URL(request.url ?? '/', 'http://localhost');
  const { method, headers } = request;
  const onward = forward({ port, path: path + search, method, headers }, (answer) => {
    response.writeHead(answer.statusCode ?? 502, answer.headers);
    answer.pipe(response);
  });
  onward.on('error', () => response.writeHead(502).end());
  // Passes the body on and ends the forwarded request, which would otherwise never be complete.
  request.pipe(onward);
}
