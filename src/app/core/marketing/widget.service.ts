import { Injectable, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Subject, delay, tap } from 'rxjs';
import { untilDone } from '../api/until-done';
import { SiteWindowService } from '../navigation/site-window.service';
import { GlobalWindowToken } from '../start/tokens';
import type { WidgetEngine } from './ecom-bridge';
import { WidgetPlaceService } from './widget-place.service';

/** Pause before a widget is put into its block, which stands on the page by then. */
const EMBED_DELAY_MS = 1000;

/** Fetches the widget engine, a script of its own, and hands it what the app asks for, as soon as it is there. */
@Injectable({ providedIn: 'root' })
export class WidgetService {
  private readonly globalWindow = inject(GlobalWindowToken);
  private readonly widgetPlaceService = inject(WidgetPlaceService);
  private readonly siteWindowService = inject(SiteWindowService);
  private engine?: Promise<WidgetEngine>;

  /** Pairs of widget hash and id of the element that the widget is drawn into. */
  readonly callEmbed = new Subject<[hash: string, containerId: string]>();

  constructor() {
    // A refreshed page makes its blocks anew, and each place holds one widget.
    const latest = new Map<string, string[]>();
    this.callEmbed
      .pipe(
        tap((pair) => latest.set(pair[1], pair)),
        delay(EMBED_DELAY_MS),
        takeUntilDestroyed(),
      )
      .subscribe((pair) => void this.embed(pair, () => latest.get(pair[1]) === pair));
  }

  loadBundle(): void {
    this.globalWindow.ecom = Object.assign(this.globalWindow.ecom ?? {}, {
      siteWindow: this.siteWindowService,
      getPlace: () => this.widgetPlaceService.getPlace(),
    });
    // A failure is told to whoever asks for a widget, not here.
    this.load().catch(() => undefined);
  }

  /** Tells whether the widget has come. */
  async show(hash: string, showId: string | null, gamification?: unknown): Promise<boolean> {
    try {
      return await (await this.load()).show(hash, showId, gamification);
    } catch (error) {
      console.error('[WidgetService]', error);
      return false;
    }
  }

  close(hash: string, showId: string | null): void {
    this.globalWindow.ecom?.widget?.close(hash, showId);
  }

  private async embed([hash, containerId]: string[], isLatest: () => boolean): Promise<void> {
    const engine = await untilDone(() => this.load());
    const isThere = !!this.globalWindow.document.getElementById(containerId);
    if (isThere && isLatest()) engine.embed(hash, containerId);
  }

  /** After a failure the next call fetches the engine again. */
  private load(): Promise<WidgetEngine> {
    this.engine ??= this.fetchEngine().catch((error: unknown) => {
      this.engine = undefined;
      throw error;
    });
    return this.engine;
  }

  private async fetchEngine(): Promise<WidgetEngine> {
    const { document } = this.globalWindow;
    const href = 'widget-js/assets/styles/widgetBundle.css';
    // Without its styles a widget in the page would show all that it has at once.
    await addToPage(Object.assign(document.createElement('link'), { rel: 'stylesheet', href }));
    await addToPage(Object.assign(document.createElement('script'), { src: 'widget-js/bundle.js' }));
    return this.globalWindow.ecom!.widget!;
  }
}

function addToPage(part: HTMLElement): Promise<unknown> {
  return new Promise((done, fail) => {
    part.addEventListener('load', done);
    part.addEventListener('error', () => {
      part.remove();
      fail(new Error('The widget engine got lost'));
    });
    document.body.append(part);
  });
}
