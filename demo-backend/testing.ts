/*
 * Starts an HTTP server around one `World` as soon as it is imported, and gives tests two ways to
 * reach it: `call` for the operations of the app and `control` for steering the backend. Both fail
 * the test unless the status is 200.
 */
import assert from 'node:assert/strict';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { createBackend } from './backend.ts';
import type { ControlApi } from './control.ts';
import { organizations } from './organizations/index.ts';
import { paths } from './paths.ts';
import { World } from './world.ts';

/**
 * Fields read from it have the type never, which fits anywhere, so tests can compare them without
 * casts.
 */
export type Answer = Record<string, never> & { success: boolean; error_description?: string };

/** All that this backend knows, for whoever wants to hurry it. */
export const world = new World();
const backend = createBackend(world);
const server = createServer((req, res) => {
  // A falsy result means that the backend has not answered; without the 404, the request would
  // hang.
  void backend(req, res).then((answered) => answered || res.writeHead(404).end());
});
// Port 0 lets the system pick a free one, which `base` can read only once the server listens.
await new Promise<void>((listening) => server.listen(0, listening));
// The tests end when nothing else runs.
server.unref();

/** Where the backend of this test file answers. */
export const base = `http://localhost:${(server.address() as AddressInfo).port}`;

/** Calls an operation as the app does. */
export async function call<T = Answer>(
  name: string,
  body: unknown = {},
  device = 'phone',
  organization = organizations[0].id,
): Promise<T> {
  // A text goes out as it is, so a test can also send what is not JSON.
  const response = await fetch(base + paths.proxy + name, {
    method: 'POST',
    headers: { OrganizationId: organization, Authorization: device },
    body: typeof body === 'string' ? body : JSON.stringify(body),
  });
  assert.equal(response.status, 200, name);
  return (await response.json()) as T;
}

export async function control<Name extends keyof ControlApi>(
  name: Name,
  request: ControlApi[Name]['request'],
): Promise<ControlApi[Name]['response']> {
  const response = await fetch(base + paths.control + name, {
    method: 'POST',
    body: JSON.stringify(request),
  });
  assert.equal(response.status, 200, name);
  return (await response.json()) as ControlApi[Name]['response'];
}
