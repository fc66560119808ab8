import { Injectable, inject, signal } from '@angular/core';
import { GlobalWindowToken } from '../../core/start/tokens';
import type { MapsScript } from './maps-script';

/** The outside maps script. A deployment may do without it, and a bad connection can take it. */
@Injectable({ providedIn: 'root' })
export class MapsScriptService {
  private readonly globalWindow = inject(GlobalWindowToken) as Window & { ymaps?: MapsScript };

  /** There is no maps script: places are listed without a map, and addresses typed. */
  readonly $isMissing = signal(false);
  readonly $isReady = signal(false);
  private readonly loading = this.find();

  /** What map objects are made with. There as soon as the first map is ready. */
  get script(): MapsScript {
    if (!this.globalWindow.ymaps) throw new Error('[MapsScriptService]: no map is ready yet');
    return this.globalWindow.ymaps;
  }

  /** Gives nothing where there are no maps. */
  load(): Promise<MapsScript | undefined> {
    return this.loading;
  }

  private async find(): Promise<MapsScript | undefined> {
    await this.pageLoaded();
    const script = this.globalWindow.ymaps;
    this.$isMissing.set(!script);
    if (!script) return undefined;
    await new Promise<void>((resolve) => script.ready(resolve));
    this.$isReady.set(true);
    return script;
  }

  /** Before the page has loaded, the script may still come. */
  private async pageLoaded(): Promise<void> {
    if (this.globalWindow.ymaps || this.globalWindow.document.readyState === 'complete') return;
    await new Promise((resolve) => this.globalWindow.addEventListener('load', resolve, { once: true }));
  }
}
