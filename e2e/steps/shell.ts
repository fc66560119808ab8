import type { Page } from '@playwright/test';
import { readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import type { DemoOrganization } from '../../demo-backend/organizations/organization.ts';
import type { DemoServer } from '../../scripts/demo-server.ts';
import { App } from '../fixtures.ts';

/** The very scripts that phones put before the app's own. */
const bridges = {
  android: '@capacitor/android/capacitor/src/main/assets/native-bridge.js',
  ios: '@capacitor/ios/Sources/Capacitor/assets/native-bridge.js',
};

export type ShellPlatform = keyof typeof bridges;

/** An answer, or what makes one out of the app's question. */
type Answers = Record<string, Record<string, unknown>>;

interface ShellCall {
  callbackId: string;
  pluginId: string;
  methodName: string;
  options: Record<string, unknown>;
}

interface ShellPage {
  Capacitor: { fromNative?(result: object): void };
  androidBridge: { postMessage(text: string): void; onmessage?(event: { data: string }): void };
  webkit: object;
  askShell(call: object): Promise<object | null>;
  hearShell(result: object): void;
}

/** Where phones keep the app's files. */
const APP_ADDRESS = 'https://localhost';

/** The plug-ins of a phone on which everything works. */
function workingPlugins(platform: ShellPlatform, stored: Map<string, string>): Answers {
  return {
    App: { exitApp: {}, minimizeApp: {} },
    AppLauncher: { openUrl: { completed: true } },
    AppMetrica: {
      activate: {},
      reportEvent: {},
      reportError: {},
      openProductCard: {},
      addCartItem: {},
      buyItems: {},
    },
    AppUpdate: {
      // An iPhone's store gives versions no number.
      getAppUpdateInfo: {
        currentVersionName: '77.3.20',
        currentVersionCode: '5',
        ...(platform === 'ios' ? { availableVersionName: '77.3.20' } : { availableVersionCode: '5' }),
        updateAvailability: 1,
      },
      openAppStore: {},
      performImmediateUpdate: { code: 0 },
      startFlexibleUpdate: { code: 0 },
      completeFlexibleUpdate: {},
    },
    Browser: { open: {} },
    Contacts: { checkPermissions: { contacts: 'granted' }, getContacts: { contacts: [] } },
    Device: { getInfo: { platform, osVersion: '17.5' }, getId: { identifier: 'phone-1' } },
    Keyboard: { hide: {} },
    Network: { getStatus: { connected: true, connectionType: 'wifi' } },
    Preferences: {
      configure: {},
      keys: () => ({ keys: [...stored.keys()] }),
      get: ({ key }: { key: string }) => ({ value: stored.get(key) ?? null }),
      set: ({ key, value }: { key: string; value: string }) => stored.set(key, value) && {},
      remove: ({ key }: { key: string }) => ({ removed: stored.delete(key) }),
    },
    PushNotifications: {
      checkPermissions: { receive: 'granted' },
      requestPermissions: { receive: 'granted' },
      createChannel: {},
      register: {},
      removeAllDeliveredNotifications: {},
    },
    SafeArea: { getSafeAreaInsets: { insets: { top: 44, bottom: 34, left: 0, right: 0 } } },
    ScreenBrightness: { getBrightness: { brightness: 0.4 }, setBrightness: {} },
    Share: { share: {} },
    SplashScreen: { show: {}, hide: {} },
    StatusBar: { setBackgroundColor: {}, setStyle: {}, getInfo: { style: 'DARK' } },
  };
}

/** The phone's part of the conversation: what its shell does before the app's page begins. */
function speakToShell(platform: ShellPlatform, plugins: object): void {
  const page = window as unknown as ShellPage;
  const ask = (call: object) => void page.askShell(call).then((result) => result && page.hearShell(result));
  page.Capacitor = { DEBUG: false, isLoggingEnabled: false, Plugins: {}, PluginHeaders: plugins } as object;
  if (platform === 'android') {
    page.androidBridge = { postMessage: (text: string) => ask(JSON.parse(text) as object) };
    page.hearShell = (result) => page.androidBridge.onmessage!({ data: JSON.stringify(result) });
  } else {
    page.webkit = { messageHandlers: { bridge: { postMessage: ask } } };
    page.hearShell = (result) => page.Capacitor.fromNative!(result);
  }
}

/** The app on a phone, whose shell shows it: the real bridge, with a stand-in behind it that answers. */
export class ShellApp extends App {
  /** What the app has asked the phone for, such as "StatusBar.setStyle". */
  readonly calls: string[] = [];
  /** What the app keeps on the phone. */
  readonly stored = new Map<string, string>();
  readonly plugins: Answers;

  constructor(page: Page, demo: DemoServer, organizationId: string, platform: ShellPlatform) {
    super(page, demo.world, `${APP_ADDRESS}/app/${organizationId}/`);
    this.plugins = workingPlugins(platform, this.stored);
  }

  /** Without a plug-in the app finds its own, as in a browser. */
  static async on(
    platform: ShellPlatform,
    page: Page,
    demo: DemoServer,
    { id }: DemoOrganization,
  ): Promise<ShellApp> {
    const app = new ShellApp(page, demo, id, platform);
    const backend = 'backend.example';
    await page.route(
      (url) => url.origin === APP_ADDRESS || url.host === backend,
      async (route) => {
        const request = route.request();
        const { pathname, search, origin } = new URL(request.url());
        // Its answers name the address that it was asked at.
        const headers = { ...request.headers(), host: backend, 'x-forwarded-proto': 'https' };
        // An iPhone tells nobody its own address.
        const isSecretive = platform === 'ios' && origin === APP_ADDRESS;
        try {
          const response = await route.fetch({ url: demo.url + pathname + search, headers });
          await route.fulfill({
            response,
            headers: { ...response.headers(), ...(isSecretive && { 'referrer-policy': 'no-referrer' }) },
          });
        } catch {
          // The app may have been closed meanwhile; one that is open sees a broken line.
          await route.abort().catch(() => undefined);
        }
      },
    );
    await page.exposeBinding('askShell', (_, call: ShellCall) => app.#answer(call));
    const headers = Object.entries(app.plugins).map(([name, answers]) => ({
      name,
      methods: [
        { name: 'addListener' },
        { name: 'removeListener' },
        ...Object.keys(answers).map((method) => ({ name: method, rtype: 'promise' })),
      ],
    }));
    const bridge = readFileSync(fileURLToPath(import.meta.resolve(bridges[platform])), 'utf8');
    await page.addInitScript({
      content: `if (window === top) {
        (${speakToShell.toString()})(${JSON.stringify(platform)}, ${JSON.stringify(headers)});
        ${bridge}
      }`,
    });
    return app;
  }

  override async writeStorage(key: string, value: string): Promise<void> {
    this.stored.set(key, value);
  }

  override async readStorage(key?: string): Promise<unknown> {
    return key ? this.stored.get(key) : [...this.stored.values()];
  }

  #answer(call: ShellCall): object | null {
    const { pluginId, methodName, options, callbackId } = call;
    this.calls.push(`${pluginId}.${methodName}`);
    const answer = this.plugins[pluginId]?.[methodName];
    if (answer === undefined) return null;
    const result = { callbackId, pluginId, methodName, save: false };
    if (answer instanceof Error) return { ...result, success: false, error: { message: answer.message } };
    const data = typeof answer === 'function' ? (answer as (options: object) => unknown)(options) : answer;
    return { ...result, success: true, data };
  }
}
