/*
 * Serves the demo backend's paths: the app's operations, pictures, texts, widgets, leads, events,
 * and the bank, network and control pages. `createBackend` returns a handler that tries the paths
 * in a fixed order and resolves with true once it has responded, or false so that the caller can
 * serve the request itself. Operations pass through planted faults first, then through
 * `answerOperation`, which turns the body into a `Body`, finds the session and runs the function.
 * All state sits in one `World` shared by the requests, and replies leave through `send`.
 */
import { randomUUID } from 'node:crypto';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { setTimeout as wait } from 'node:timers/promises';
import { gzipSync } from 'node:zlib';
import { bankPage } from './bank.ts';
import { Body, Upload, isRecord } from './body.ts';
import { control } from './control.ts';
import { registerLead } from './leads.ts';
import { networkPage } from './networks.ts';
import { type Answer, Refusal } from './operation.ts';
import { operations } from './operations/index.ts';
import { paths } from './paths.ts';
import { originalPicture, resizedPicture } from './image-proxy.ts';
import { Border, Misfit } from './strict/border.ts';
import { textTree } from './texts.ts';
import { widgetDefinition } from './widgets/index.ts';
import { World } from './world.ts';

/** Delay of the loyalty programme's own system. */
const LEAD_MS = 2000;
/**
 * In bytes, so 31,457,280; a body of exactly this size still passes.
 */
const MAX_BODY = 30 * 1024 * 1024;

/**
 * Added to all replies, errors included, since a browser hides a cross-origin reply that lacks
 * them. A new custom request header of the app must be listed here, or the browser's preflight
 * check blocks the request.
 */
const SHARED_HEADERS = {
  'Access-Control-Allow-Origin': '*',
  'Access-Control-Allow-Methods': 'GET, POST, OPTIONS',
  'Access-Control-Allow-Headers':
    'Authorization, OrganizationId, AppVersion, OsPlatform, OsVersion, Content-Type, Accept',
  'Access-Control-Max-Age': '86400',
};

/**
 * A header that is missing or came as a list becomes an empty text, so callers need no further
 * checks.
 */
const headerText = (value: string | string[] | undefined) => (typeof value === 'string' ? value : '');

/**
 * Packs only texts above 1000 characters, and only for clients that accept gzip; `Vary` keeps
 * caches from mixing the two forms. The caller's headers are spread last and win over the shared
 * ones. Returns true so that a branch can respond and report the request as handled in one
 * statement.
 */
function send(res: ServerResponse, status: number, type: string, content: string, headers = {}): true {
  const packed = content.length > 1000 && /\bgzip\b/.test(headerText(res.req.headers['accept-encoding']));
  res.writeHead(status, {
    ...SHARED_HEADERS,
    'Content-Type': type,
    Vary: 'Accept-Encoding',
    ...(packed ? { 'Content-Encoding': 'gzip' } : {}),
    ...headers,
  });
  res.end(packed ? gzipSync(content) : content);
  return true;
}

/** The demo data name pictures and pages without a host; the app needs them under the name it asked at. */
function sendJson(res: ServerResponse, answer: unknown, origin: string, status = 200): true {
  // Works on the finished JSON, so it reaches paths at any depth, also inside longer texts. The
  // replacements run one after another over the same text: a path constant that contained another
  // one would get the origin twice.
  const text = JSON.stringify(answer)
    .replaceAll(paths.pictures, origin + paths.pictures)
    .replaceAll(paths.partner, origin + paths.partner)
    .replaceAll(paths.networks, origin + paths.networks)
    .replaceAll(paths.film, origin + paths.film);
  return send(res, status, 'application/json; charset=utf-8', text, { 'Cache-Control': 'no-store' });
}

async function readBody(req: IncomingMessage): Promise<Buffer> {
  const parts: Buffer[] = [];
  let size = 0;
  for await (const part of req as AsyncIterable<Buffer>) {
    // Counts before storing, so a body over the limit is given up midway and not collected whole.
    size += part.length;
    if (size > MAX_BODY) throw new Refusal('Слишком большой запрос');
    parts.push(part);
  }
  return Buffer.concat(parts);
}

function parseBody(content: Buffer): Body {
  // An empty body and a JSON `null` both count as no fields; arrays, numbers and texts are
  // refused. An operation then reports its own missing field.
  if (content.length === 0) return new Body({});
  let fields: unknown;
  try {
    fields = JSON.parse(content.toString());
  } catch {
    throw new Refusal('Запрос не в формате JSON');
  }
  if (fields === null) return new Body({});
  if (!isRecord(fields)) throw new Refusal('Тело запроса должно быть объектом');
  return new Body(fields);
}

async function parseForm(content: Buffer, type: string): Promise<Body> {
  // The platform's `Response` does the multipart parsing. It needs the complete content type,
  // because the boundary between the parts is written there.
  const reader = new Response(new Uint8Array(content), { headers: { 'Content-Type': type } });
  const form = await reader.formData().catch(() => {
    throw new Refusal('Форма повреждена');
  });
  // Files are read into `Upload` objects and texts stay as they are. If a name occurs twice, the
  // later value wins, as `Object.fromEntries` overwrites.
  const fields = [...form].map(async ([name, value]) => [
    name,
    typeof value === 'string' ? value : new Upload(value.type, Buffer.from(await value.arrayBuffer())),
  ]);
  return new Body(Object.fromEntries(await Promise.all(fields)) as Record<string, unknown>);
}

export function originOf(req: IncomingMessage): string {
  // Behind a proxy that ends TLS the socket itself is plain, so the scheme comes from the
  // forwarded header. Anything but exactly `https` counts as `http`.
  const scheme = req.headers['x-forwarded-proto'] === 'https' ? 'https' : 'http';
  return `${scheme}://${req.headers.host ?? 'localhost'}`;
}

/** The operation a path asks for, and whether it came through the proxy path; null for everyone else's paths. */
function operationOf(path: string, method: string): { name: string; throughProxy: boolean } | null {
  // Under the proxy path the name isn't checked here, so an unknown one still gets a refusal from
  // `answerOperation`.
  if (path.startsWith(paths.proxy)) return { name: path.slice(paths.proxy.length), throughProxy: true };
  const name = path.slice(1);
  // Any POST at the root is meant for an operation, even one with an unknown name.
  const posted = (method === 'POST' || method === 'OPTIONS') && /^[a-z]+(-[a-z]+)*$/.test(name);
  // For example, POST `/main-page` is an operation, GET `/main-page` is left to others, and GET
  // `/city-list` is an operation because the set names it.
  return posted || GET_OPERATIONS.has(name) ? { name, throughProxy: false } : null;
}

/** Operations that come as a GET. At the server's root, any other GET asks for a file of the app. */
const GET_OPERATIONS = new Set(['get-login-settings', 'send-feedback-to-store', 'city-list', 'get-state']);

export type BackendHandler = (req: IncomingMessage, res: ServerResponse) => Promise<boolean>;

/** A request handler that answers the demo backend's own paths and resolves with false for all others. */
export function createBackend(world = new World()): BackendHandler {
  const border = new Border(world);

  async function answerOperation(
    req: IncomingMessage,
    sent: Promise<Buffer>,
    name: string,
    origin: string,
  ): Promise<Answer> {
    try {
      // Awaited inside the `try`, so a body that is too large becomes an ordinary refusal.
      const content = await sent;
      // The own-property check keeps names such as `toString` from finding an inherited function.
      const operation = Object.hasOwn(operations, name) ? operations[name] : null;
      if (!operation) throw new Refusal(`Демо-сервер пока не умеет «${name}»`);
      const organization = world.organization(headerText(req.headers.organizationid));
      const token = headerText(req.headers.authorization);
      if (!token) throw new Refusal('Нет ключа устройства');
      const type = headerText(req.headers['content-type']);
      const body = type.startsWith('multipart/') ? await parseForm(content, type) : parseBody(content);
      const session = world.session(organization.id, token);
      const call = {
        body: world.isStrict ? border.take(name, body) : body,
        session,
        organization,
        world,
        origin,
      };
      const answer = operation(call);
      // The answer is spread after `success`, so an operation that returns its own `success`
      // overrides it.
      return { success: true, ...(world.isStrict ? border.tell(name, answer) : answer) };
    } catch (error) {
      // A misfit isn't turned into an answer here: it goes on to the outer handler and ends as
      // status 400, while a refusal is returned as data with `success: false`.
      if (error instanceof Misfit) {
        console.error(`Strict backend refuses ${name}: ${error.message}`);
        throw error;
      }
      if (error instanceof Refusal) return { success: false, error_description: error.message };
      console.error(`Demo backend: ${name} failed`, error);
      return { success: false, error_description: 'Ошибка демо-сервера, подробности в его журнале' };
    }
  }

  /** For the services beside the backend's operations: whether a fault has answered in place of them. */
  async function isDisturbed(service: string, res: ServerResponse, origin: string): Promise<boolean> {
    // A fault with only a delay slows the service down and returns false, so the caller goes on to
    // answer normally.
    const fault = world.takeFault(service, false);
    if (fault?.delay) await wait(fault.delay);
    return !!fault?.status && sendJson(res, {}, origin, fault.status);
  }

  async function answer(req: IncomingMessage, res: ServerResponse): Promise<boolean> {
    // The raw address: a picture's own address stands in it unescaped.
    const url = req.url ?? '/';
    // Only for choosing the branch; pictures are looked up by the full `url`, since what follows a
    // question mark may belong to the picture's address.
    const path = url.split('?', 1)[0];
    const method = req.method ?? 'GET';
    const origin = originOf(req);
    const operation = operationOf(path, method);

    // The backend's own ways into a network are pages as well.
    const page = [paths.networks, paths.proxy].find((start) => path.startsWith(start));
    // A null from `networkPage` lets the request fall through, which matters under the proxy path:
    // a GET there may also be an operation such as `get-state`.
    const shown =
      method === 'GET' && page
        ? networkPage(path.slice(page.length), new URL(url, origin).searchParams, world)
        : null;
    if (shown) return send(res, 200, 'text/html; charset=utf-8', shown, { 'Cache-Control': 'no-store' });

    // Preflight requests end here, before a fault is taken or an operation runs.
    if (method === 'OPTIONS' && (operation || path.startsWith('/api/')))
      return send(res, 204, 'text/plain', '');

    if (operation) {
      // Read before any delay: a slow backend does its work even when the app has given up.
      const sent = readBody(req);
      // During a delay nobody awaits `sent` yet, and a failed read would count as an unhandled
      // rejection, which ends a Node process by default. The error still reaches whoever awaits
      // `sent` later.
      sent.catch(() => undefined);
      const fault = world.takeFault(operation.name, operation.throughProxy);
      if (fault?.delay) await wait(fault.delay);
      if (fault?.status === 401) {
        // A refused token also logs its customer out.
        const { organizationid, authorization } = req.headers;
        world.session(headerText(organizationid), headerText(authorization)).buyer = null;
      }
      // Runs the operation and drops its answer: the state changes although the app is told of a
      // failure.
      if (fault?.isDone) await answerOperation(req, sent, operation.name, origin);
      // A status wins over an error text; a fault with only a text is sent with status 200.
      if (fault?.status) return sendJson(res, { success: false }, origin, fault.status);
      if (fault?.error) return sendJson(res, { success: false, error_description: fault.error }, origin);
      return sendJson(res, await answerOperation(req, sent, operation.name, origin), origin);
    }
    if (path === paths.lang) {
      const id = new URL(url, origin).searchParams.get('organizationId') ?? '';
      const organization = world.organizations.get(id);
      if (!organization) return sendJson(res, { data: null }, origin, 404);
      return sendJson(res, { data: { data: textTree(organization.texts) } }, origin);
    }
    if (
      [paths.pictures, `${paths.brandFiles}/`, `${paths.images}/`].some((start) => path.startsWith(start))
    ) {
      const resized = path.startsWith(`${paths.images}/`);
      // For a resized picture the rest of the address is the size, a slash and the picture's own
      // address, such as `300x0/` and what follows.
      const picture = resized
        ? resizedPicture(url.slice(paths.images.length + 1), world.photos)
        : originalPicture(url, world.photos);
      if (!picture) return send(res, 404, 'text/plain', 'No such picture');
      return send(res, 200, 'image/svg+xml; charset=utf-8', picture, {
        'Cache-Control': 'public, max-age=86400',
      });
    }
    // Must stand before the general widget branch, which would take `register` for the name of a
    // widget.
    if (path === `${paths.widgets}/register`) {
      if (await isDisturbed('widget-register', res, origin)) return true;
      return sendJson(res, { widgetShowId: randomUUID() }, origin);
    }
    if (path.startsWith(`${paths.widgets}/`)) {
      if (await isDisturbed('widget', res, origin)) return true;
      const definition = widgetDefinition(path.slice(paths.widgets.length + 1), Date.now());
      return sendJson(res, definition ?? {}, origin, definition ? 200 : 404);
    }
    if (path === paths.leads) {
      if (await isDisturbed('widget-lead', res, origin)) return true;
      // The lead is registered before the wait, so it counts even if the client gives up during
      // those two seconds. A bad body throws and ends as status 400.
      const lead = registerLead(parseBody(await readBody(req)), world);
      await wait(LEAD_MS);
      return sendJson(res, lead, origin);
    }
    if (path === paths.events) {
      if (await isDisturbed('events', res, origin)) return true;
      // An empty body counts as no events, and entries that aren't records are dropped. Broken
      // JSON throws a `SyntaxError`, which the outer handler answers with 400.
      const events: unknown = JSON.parse((await readBody(req)).toString() || '[]');
      world.report(Array.isArray(events) ? events.filter(isRecord) : []);
      return sendJson(res, { visitor_id: 'demo-visitor', session_key: 'demo-session', actions: [] }, origin);
    }
    if (path.startsWith(paths.bank)) {
      // The rest of the path is the kind of page and the query names the payment; if `bankPage`
      // returns null, the reply is a 404.
      const payment = new URL(url, origin).searchParams.get('payment') ?? '';
      const page = bankPage(path.slice(paths.bank.length), payment, world);
      return page
        ? send(res, 200, 'text/html; charset=utf-8', page, { 'Cache-Control': 'no-store' })
        : send(res, 404, 'text/plain', 'No such payment');
    }
    if (path.startsWith(paths.control)) {
      // The result of `control` is serialised at once, so it has to be a plain value: a promise
      // would turn into an empty object.
      return sendJson(
        res,
        control(path.slice(paths.control.length), parseBody(await readBody(req)), world),
        origin,
      );
    }
    return false;
  }

  return async (req, res) => {
    try {
      return await answer(req, res);
    } catch (error) {
      // A request that broke off or makes no sense must not take the server down with it.
      if (![Refusal, SyntaxError, Misfit].some((kind) => error instanceof kind))
        console.error('Demo backend:', error);
      // With the headers gone a second reply is impossible; true still tells the caller to keep
      // its hands off the response.
      if (res.headersSent) return true;
      return sendJson(res, { error: error instanceof Error ? error.message : 'Ошибка' }, originOf(req), 400);
    }
  };
}
