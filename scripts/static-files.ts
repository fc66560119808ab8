/*
 * Answers requests with files of a folder or with texts made on the spot. sendFile turns the path
 * into a file name and gets the content from contentOf, which keeps what it has read until the
 * file's modification time changes; sendText makes its content anew each time. Both end in send,
 * which chooses between a 304, a compressed body and a plain one. Where sendFile returns false,
 * nothing has been written yet, so its caller can still answer.
 */
import { createHash } from 'node:crypto';
import { existsSync, readFileSync, statSync } from 'node:fs';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { extname, join, normalize } from 'node:path';
import { brotliCompressSync, constants } from 'node:zlib';

const types: Record<string, string> = {
  '.css': 'text/css; charset=utf-8',
  '.html': 'text/html; charset=utf-8',
  '.ico': 'image/x-icon',
  '.jpg': 'image/jpeg',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json',
  '.pdf': 'application/pdf',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.txt': 'text/plain; charset=utf-8',
  '.webp': 'image/webp',
  '.woff2': 'font/woff2',
};

/** The build puts a hash of the content into these names, so their content never changes. */
const hashedName = /-[\w-]{8}\.(js|css|\w+)$/;

interface Content {
  body: Buffer;
  type: string;
  etag: string;
  compressed?: Buffer;
}

const read = new Map<string, Content & { changed: number }>();

function contentOf(file: string): Content | null {
  const stats = statSync(file, { throwIfNoEntry: false });
  if (!stats?.isFile()) return null;
  const known = read.get(file);
  if (known?.changed === stats.mtimeMs) return known;
  // A packed copy beside the file, such as main.js.br for main.js, spares the compressing. Without
  // one, send fills the field when it is first needed.
  const packed = `${file}.br`;
  const content = {
    ...toContent(readFileSync(file), extname(file)),
    compressed: existsSync(packed) ? readFileSync(packed) : undefined,
    changed: stats.mtimeMs,
  };
  read.set(file, content);
  return content;
}

function toContent(body: Buffer, extension: string): Content {
  const type = types[extension] ?? 'application/octet-stream';
  // The tag is made from the uncompressed body, so it is the same for both encodings. The quotes
  // belong to it.
  return { body, type, etag: `"${createHash('sha1').update(body).digest('base64url')}"` };
}

function send(request: IncomingMessage, response: ServerResponse, content: Content, cache: string): void {
  const headers: Record<string, string> = {
    'Cache-Control': cache,
    'Content-Type': content.type,
    ETag: content.etag,
    Vary: 'Accept-Encoding',
  };
  if (request.headers['if-none-match'] === content.etag) {
    response.writeHead(304, headers).end();
    return;
  }
  let { body } = content;
  const isText = /^text|json|svg/.test(content.type);
  // A missing header becomes the text "undefined", which holds no word "br", so the body stays
  // plain.
  if (isText && /\bbr\b/.test(String(request.headers['accept-encoding']))) {
    // For a file this is the object kept in the map, so it is compressed once until it changes.
    content.compressed ??= brotliCompressSync(body, { params: { [constants.BROTLI_PARAM_QUALITY]: 5 } });
    body = content.compressed;
    headers['Content-Encoding'] = 'br';
  }
  // Counted in bytes and only after the body is chosen. HEAD gets the same headers without the
  // body.
  headers['Content-Length'] = String(body.length);
  response.writeHead(200, headers).end(request.method === 'HEAD' ? undefined : body);
}

/** Answers with a file of the folder, if there is one at this path. */
export function sendFile(
  request: IncomingMessage,
  response: ServerResponse,
  folder: string,
  path: string,
): boolean {
  let name: string;
  try {
    // Decoded before the check below, so that %2e%2e is seen as two dots. A malformed path such as
    // %zz throws and counts as not found.
    name = normalize(decodeURIComponent(path));
  } catch {
    return false;
  }
  // normalize has already resolved inner steps, /a/../b to /b; dots that are left may lead out of
  // the folder.
  if (name.includes('..') || name.includes('\0')) return false;
  const content = contentOf(join(folder, name.endsWith('/') ? `${name}index.html` : name));
  if (!content) return false;
  send(
    request,
    response,
    content,
    hashedName.test(name) ? 'public, max-age=31536000, immutable' : 'no-cache',
  );
  return true;
}

/** Answers with a text that was made for this request. */
export function sendText(
  request: IncomingMessage,
  response: ServerResponse,
  text: string,
  extension: string,
  cache = 'no-cache',
): void {
  send(request, response, toContent(Buffer.from(text), extension), cache);
}
