import { test as base, expect, type Page } from '@playwright/test';
import type { Session } from '../demo-backend/customers/session.ts';
import type { Manner, World } from '../demo-backend/world.ts';
import { appPath } from '../demo-page/host-page.ts';
import { type DemoServer, startDemoServer } from '../scripts/demo-server.ts';

export { expect };

export interface Options {
  /** Id of the demo organisation that the app is opened for; the first one, if none is named. */
  organization: string | undefined;
  /** How the backend speaks. `playwright.config.ts` says which tests have the one that is hard to bear. */
  manner: Manner;
}

interface Fixtures {
  /** A backend that only this test talks to: its `world` shows and changes all that the backend knows. */
  demo: DemoServer;
  app: App;
}

/** What a customer does with the phone rather than inside the app. */
export class App {
  private readonly page: Page;
  private readonly world: World;
  readonly address: string;

  constructor(page: Page, world: World, address: string) {
    this.page = page;
    this.world = world;
    this.address = address;
  }

  /** Opens the app at a page such as "/main", without animations. Categories, cafés and groups are named as the world does. */
  async open(route = '/main'): Promise<void> {
    const address = route.replace(
      /(\/(?:product-list|sale_point\/show|earn_bonus_item\/group)\/)([\w-]+)/,
      (_, page: string, name: string) => page + this.world.idForApps(name),
    );
    await this.page.goto(`${this.address}?ionic:animated=false#${address}`);
  }

  /** Opens the app for a customer who logged in long ago. */
  async openAs(phone: string, route = '/main'): Promise<void> {
    await this.handTo(phone);
    await this.open(route);
  }

  /** Makes the phone that of a customer who logged in long ago, whom the app finds when it is opened next. */
  async handTo(phone: string): Promise<Session> {
    const { organization } = appPath(this.world, new URL(this.address).pathname);
    const [session = this.world.session(organization.id, 'phone')] = this.world.sessions.values();
    session.buyer = this.world.buyersOf(organization).find((buyer) => buyer.phone === phone) ?? null;
    // Not beside a run of the app, which would write its own over it.
    await this.page.goto(`${this.address}environment.js`);
    await this.writeStorage(`${organization.id}_token${organization.id}`, session.token);
    await this.writeStorage(`${organization.id}_isClientBuyerLogin`, 'true');
    return session;
  }

  /** Leaves something on the phone as an earlier run of the app would. */
  async writeStorage(key: string, value: string): Promise<void> {
    await this.page.evaluate(
      async ([key, value]) => {
        const open = indexedDB.open(`NativeStorage ${new URL('.', document.baseURI).pathname}`);
        open.onupgradeneeded = () => open.result.createObjectStore('values');
        await new Promise((opened) => (open.onsuccess = opened));
        const writing = open.result.transaction('values', 'readwrite');
        writing.objectStore('values').put(value, key);
        await new Promise((written) => (writing.oncomplete = written));
      },
      [key, value],
    );
  }

  /** What the app has stored on the phone: under a key, or all of it. */
  readStorage(key?: string): Promise<unknown> {
    return this.page.evaluate(async (key) => {
      const open = indexedDB.open(`NativeStorage ${new URL('.', document.baseURI).pathname}`);
      await new Promise((opened) => (open.onsuccess = opened));
      const values = open.result.transaction('values').objectStore('values');
      const reading = key ? values.get(key) : values.getAll();
      await new Promise((read) => (reading.onsuccess = read));
      return reading.result as unknown;
    }, key);
  }

  async pressBack(): Promise<void> {
    await this.tellDevice('back');
  }

  async setNetwork(quality: 'ok' | 'slow' | 'offline'): Promise<void> {
    await this.tellDevice('network', quality);
  }

  /** Any event or answer of the phone, as the app's own device stand-in takes them. */
  async tellDevice(device: string, value?: unknown): Promise<void> {
    await this.page.evaluate((message) => window.postMessage(message, location.origin), { device, value });
  }
}

export const test = base.extend<Options & Fixtures>({
  organization: [undefined, { option: true }],
  manner: ['kind', { option: true }],
  demo: async ({ manner }, use) => {
    const server = await startDemoServer({ manner });
    // Late enough for the app to ask the strict backend in vain at first.
    server.world.bankNewsMs = [2500, 5000];
    await use(server);
    await server.close();
  },
  app: async ({ page, demo, organization }, use) => {
    await use(new App(page, demo.world, organization ? `${demo.url}/app/${organization}/` : `${demo.url}/`));
  },
});
