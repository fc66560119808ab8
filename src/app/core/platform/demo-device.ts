import { Injectable, inject } from '@angular/core';
import { GlobalWindowToken } from '../start/tokens';
import { BrowserEvents } from './plugin-events';
import { PlatformName } from './platform-name';

/**
 * Lets the page around the app, or a test, play the phone.
 *
 * Off, and deaf, unless the host page sets this before the app starts (each entry may be missing):
 *     window.DEMO_DEVICE = { platform: 'ios', width: 390, height: 844, clock: '2027-03-05T23:30' }
 *
 * Then the app's window obeys messages (`postMessage`) that come from its own origin:
 *     { device: 'back' }                                          the phone's back button
 *     { device: 'network', value: 'offline' }                     or 'slow' or 'ok'; requests behave like it
 *     { device: 'App.appUrlOpen', value: { url: 'https://…' } }   any event of a plug-in of this folder
 *     { device: 'AppUpdate.getAppUpdateInfo', value: { … } }      any call of one: this is its answer from now on
 *
 * and the frame around it (the same window, when there is none) is told what the app asks of the phone:
 *     { deviceCall: 'StatusBar.setStyle', value: { style: 'DARK' } }
 */
export interface DemoDeviceSettings {
  platform?: PlatformName;
  width?: number;
  height?: number;
  /** The phone's local time when the app starts; it runs on from there. */
  clock?: string;
  animatedSplash?: boolean;
  /** What calls of plug-ins answer, by their names, until a message says otherwise. */
  answers?: Record<string, unknown>;
}

interface DeviceMessage {
  device?: unknown;
  value?: unknown;
}

type NetworkQuality = 'ok' | 'slow' | 'offline';

/** Delay of each answer in a slow network: long enough for the app to notice. */
const slowAnswerMs = 6000;

@Injectable({ providedIn: 'root' })
export class DemoDevice {
  private readonly globalWindow = inject(GlobalWindowToken);
  private readonly settings = (this.globalWindow as { DEMO_DEVICE?: DemoDeviceSettings }).DEMO_DEVICE;
  private readonly plugins = new Map<string, object>();
  private readonly answers = new Map<string, unknown>();
  private networkQuality: NetworkQuality = 'ok';

  readonly platform = this.settings?.platform;

  constructor() {
    if (!this.settings) return;
    const { width, height, clock, animatedSplash, answers = {} } = this.settings;
    for (const [call, answer] of Object.entries(answers)) this.answers.set(call, answer);
    if (width) Object.defineProperty(this.globalWindow.screen, 'width', { value: width, configurable: true });
    if (height)
      Object.defineProperty(this.globalWindow.screen, 'height', { value: height, configurable: true });
    if (clock) this.setClock(clock);
    if (animatedSplash) this.globalWindow.ANIMATIED_SPLASH = true;
    this.playNetwork();
    this.globalWindow.addEventListener('message', ({ origin, data }: MessageEvent<DeviceMessage | null>) => {
      if (origin === this.globalWindow.location.origin && typeof data?.device === 'string') {
        this.obey(data.device, data.value);
      }
    });
  }

  /** Gives the plug-in back as it is, or, when the phone is played, one that answers as it is told. */
  play<Plugin extends object>(name: string, plugin: Plugin): Plugin {
    // What the app stores is too large to be told with every write.
    if (!this.settings || name === 'Preferences') return plugin;
    this.plugins.set(name, plugin);
    return new Proxy(plugin, {
      get: (_, member) => {
        const value: unknown = Reflect.get(plugin, member, plugin);
        if (typeof value !== 'function') return value;
        if (member === 'addListener') return value.bind(plugin) as unknown;
        return (argument?: unknown): unknown => {
          const call = `${name}.${String(member)}`;
          this.globalWindow.parent.postMessage(
            { deviceCall: call, value: argument },
            this.globalWindow.location.origin,
          );
          return this.answers.has(call)
            ? Promise.resolve(this.answers.get(call))
            : value.call(plugin, argument);
        };
      },
    });
  }

  private obey(device: string, value: unknown): void {
    if (device === 'back') {
      this.globalWindow.document.dispatchEvent(new Event('backbutton'));
    } else if (device === 'network') {
      this.networkQuality = value as NetworkQuality;
      const connected = value !== 'offline';
      const status = { connected, connectionType: connected ? 'wifi' : 'none' };
      this.obey('Network.getStatus', status);
      this.obey('Network.networkStatusChange', status);
    } else {
      const [name, member] = device.split('.');
      const plugin = this.plugins.get(name);
      if (plugin && !(member in plugin)) {
        (plugin as BrowserEvents<Record<string, unknown>>).notifyListeners(member, value);
      } else {
        this.answers.set(device, value);
      }
    }
  }

  private setClock(clock: string): void {
    const now = Date.now;
    const shift = Date.parse(clock) - now();
    Date.now = () => now() + shift;
  }

  private playNetwork(): void {
    const send = this.globalWindow.fetch.bind(this.globalWindow);
    this.globalWindow.fetch = async (...request) => {
      if (this.networkQuality === 'slow') await new Promise((resolve) => setTimeout(resolve, slowAnswerMs));
      if (this.networkQuality === 'offline') throw new TypeError('Failed to fetch');
      return send(...request);
    };
  }
}
