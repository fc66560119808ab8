import { execFileSync } from 'node:child_process';
import { createHash, createPublicKey } from 'node:crypto';
import { type IncomingHttpHeaders, request as forward } from 'node:http';
import { type Http2ServerResponse, createSecureServer } from 'node:http2';
import type { AddressInfo } from 'node:net';

const certificate = execFileSync(
  'openssl',
  ['req', '-x509', '-newkey', 'rsa:2048', '-nodes', '-subj', '/CN=localhost', '-keyout', '-'],
  { stdio: ['ignore', 'pipe', 'ignore'] },
);
/** By this a browser can be told to trust it. */
export const certificateHash = createHash('sha256')
  .update(createPublicKey(certificate).export({ type: 'spki', format: 'der' }))
  .digest('base64');

/**
 * Puts HTTP/2 before a plain server, as real hosting has it: over HTTP/1.1 a browser opens six connections at
 * most, and an app of many small files would pay the network's delay several times over. Browsers want TLS for it.
 * With a photographer, what the server draws comes as a photo.
 */
export async function secureFront(
  target: string,
  takePhoto?: (drawing: string) => Promise<Buffer>,
): Promise<{ url: string; close(): void }> {
  const server = createSecureServer({ key: certificate, cert: certificate }, (request, response) => {
    if (takePhoto && /^\/(images|demo\/pictures|brand)\//.test(request.url)) {
      answerWithPhoto(response, new URL(request.url, target), takePhoto).catch(() =>
        response.writeHead(502).end(),
      );
      return;
    }
    const headers = {
      ...http1Headers(request.headers),
      host: request.headers[':authority'],
      'x-forwarded-proto': 'https',
    };
    const onward = forward(new URL(request.url, target), { method: request.method, headers }, (answer) => {
      response.writeHead(answer.statusCode ?? 502, http1Headers(answer.headers));
      answer.pipe(response);
    });
    onward.on('error', () => response.writeHead(502).end());
    request.pipe(onward);
  });
  await new Promise<void>((listening) => server.listen(0, listening));
  return { url: `https://localhost:${(server.address() as AddressInfo).port}`, close: () => server.close() };
}

async function answerWithPhoto(
  response: Http2ServerResponse,
  address: URL,
  takePhoto: (drawing: string) => Promise<Buffer>,
): Promise<void> {
  const answer = await fetch(address);
  if (!answer.ok) {
    response.writeHead(answer.status).end();
    return;
  }
  const photo = await takePhoto(await answer.text());
  const cacheControl = answer.headers.get('cache-control') ?? '';
  response.writeHead(200, { 'cache-control': cacheControl, 'content-type': 'image/jpeg' }).end(photo);
}

/** Without the headers that only one of both protocols knows. */
function http1Headers(headers: IncomingHttpHeaders): IncomingHttpHeaders {
  return Object.fromEntries(
    Object.entries(headers).filter(([name]) => !/^(:|connection$|keep-alive$|transfer-encoding$)/.test(name)),
  );
}
