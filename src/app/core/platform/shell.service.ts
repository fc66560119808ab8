import { Injectable, inject } from '@angular/core';
import { GlobalWindowToken } from '../start/tokens';
import { DemoDevice } from './demo-device';
import { PlatformName } from './platform-name';

/** What the native shell leaves on the page before the app's scripts run. */
interface NativeShell {
  getPlatform(): string;
  PluginHeaders?: readonly { name: string }[];
}

/** The phone around the app: its native shell, or a browser that stands in for it. */
@Injectable({ providedIn: 'root' })
export class ShellService {
  private readonly nativeShell = (inject(GlobalWindowToken) as { Capacitor?: NativeShell }).Capacitor;
  private readonly demoDevice = inject(DemoDevice);

  readonly platform = (this.demoDevice.platform ??
    this.nativeShell?.getPlatform().toLowerCase() ??
    'web') as PlatformName;

  /** The plug-in that the shell has under this name, else the version for browsers. */
  plugin<Plugin extends object>(name: string, browserVersion: () => Plugin): Plugin {
    const isNative = this.nativeShell?.PluginHeaders?.some((header) => header.name === name);
    return isNative ? nativePlugin<Plugin>(name) : this.demoDevice.play(name, browserVersion());
  }
}

type PluginCall = (...values: unknown[]) => unknown;

/** Passes every call on to the shell. Its library is fetched only here: browsers never need it. */
function nativePlugin<Plugin extends object>(name: string): Plugin {
  // Wrapped, since a promise would take the plug-in itself for another promise and call its `then`.
  const loading = import('@capacitor/core').then(({ registerPlugin }) => ({
    plugin: registerPlugin<Record<string, PluginCall>>(name),
  }));
  return new Proxy({} as Plugin, {
    get: (_, member) =>
      // The injector asks every object for its end-of-life hook; the shell knows no such call.
      typeof member !== 'string' || member === 'ngOnDestroy' || member === 'then'
        ? undefined
        : async (...values: unknown[]) => (await loading).plugin[member](...values),
  });
}
