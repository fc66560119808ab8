import { Injectable, inject } from '@angular/core';
import { CodeLoaderService } from '../../core/navigation/code-loader.service';
import { GlobalWindowToken } from '../../core/start/tokens';
import type { MapsScript } from './maps-script';

/** Finds the maps script of the host page, or fetches the stand-in that draws a map without one. */
@Injectable({ providedIn: 'root' })
export class MapsScriptService {
  private readonly globalWindow = inject(GlobalWindowToken) as Window & { ymaps?: MapsScript };
  private readonly codeLoaderService = inject(CodeLoaderService);
  private standIn?: Promise<unknown>;

  /** What map objects are made with. There as soon as the first map is ready. */
  get script(): MapsScript {
    if (!this.globalWindow.ymaps) throw new Error('[MapsScriptService]: no map is ready yet');
    return this.globalWindow.ymaps;
  }

  /** Gives nothing when no map can be drawn; the customer knows by then. */
  async load(): Promise<MapsScript | undefined> {
    await this.pageLoaded();
    if (!this.globalWindow.ymaps) {
      this.standIn ??= this.codeLoaderService.load(() => this.loadStandIn());
      await this.standIn;
      // A later map may have more luck.
      this.standIn = undefined;
    }
    const script = this.globalWindow.ymaps;
    if (script) await new Promise<void>((resolve) => script.ready(resolve));
    return script;
  }

  /** Until then the host page's own script may still be on its way. */
  private async pageLoaded(): Promise<void> {
    if (this.globalWindow.ymaps || this.globalWindow.document.readyState === 'complete') return;
    await new Promise((resolve) => this.globalWindow.addEventListener('load', resolve, { once: true }));
  }

  private loadStandIn(): Promise<void> {
    const { document } = this.globalWindow;
    const element = Object.assign(document.createElement('script'), { src: 'maps-js/bundle.js' });
    return new Promise((resolve, reject) => {
      element.onload = () => resolve();
      element.onerror = () => {
        element.remove();
        reject(new Error('The map could not be fetched'));
      };
      document.head.append(element);
    });
  }
}
