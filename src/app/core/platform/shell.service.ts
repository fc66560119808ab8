import { Injectable, Injector, inject, runInInjectionContext } from '@angular/core';
import { GlobalWindowToken } from '../start/tokens';
import { awakeFor } from './awake-for';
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
  private readonly injector = inject(Injector);

  readonly platform = (this.demoDevice.platform ??
    this.nativeShell?.getPlatform().toLowerCase() ??
    'web') as PlatformName;

  /**
   * The plug-in that the shell has under this name, else the version for browsers. One that `answersAtOnce` never waits
   * for the customer, so that the app need not wait for ever either.
   */
  plugin<Plugin extends object>(
    name: string,
    browserVersion: () => Plugin,
    { answersAtOnce = false } = {},
  ): Plugin {
    const isNative = this.nativeShell?.PluginHeaders?.some((header) => header.name === name);
    if (!isNative) return this.demoDevice.play(name, browserVersion());
    const plugin = nativePlugin<Plugin>(name);
    return answersAtOnce
      ? replaceWhenSilent(name, plugin, () => runInInjectionContext(this.injector, browserVersion))
      : plugin;
  }
}

/** How long an answer may take. */
const PATIENCE_S = 5;
const silence = Symbol('silence');

/**
 * A plug-in that stays silent counts as missing for the rest of the run. Were it asked again, an answer that comes late
 * would mix with what the app has begun without it: a new customer's cart would replace the stored one.
 */
function replaceWhenSilent<Plugin extends object>(
  name: string,
  plugin: Plugin,
  browserVersion: () => Plugin,
): Plugin {
  let substitute: Plugin | undefined;
  return new Proxy(plugin, {
    get: (_, member) => {
      const call = Reflect.get(plugin, member) as PluginCall | undefined;
      // `addListener` needs no time limit: nobody waits for its answer.
      if (!call || member === 'addListener') return call;
      return async (...values: unknown[]) => {
        if (!substitute) {
          const answer = await Promise.race([call(...values), awakeFor(PATIENCE_S).then(() => silence)]);
          if (answer !== silence) return answer;
          console.error(`[ShellService] ${name}.${String(member)} gives no answer`);
          substitute ??= browserVersion();
        }
        return (Reflect.get(substitute, member) as PluginCall).apply(substitute, values);
      };
    },
  });
}

type PluginCall = (...values: unknown[]) => Promise<unknown>;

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
