import { Injectable, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Subject, delay, tap } from 'rxjs';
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
  private engineCame!: (engine: Promise<WidgetEngine>) => void;
  private readonly engine = new Promise<WidgetEngine>((resolve) => (this.engineCame = resolve));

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
      .subscribe((pair) => {
        const [hash, containerId] = pair;
        void this.ask((engine) => {
          const isThere = !!this.globalWindow.document.getElementById(containerId);
          if (isThere && latest.get(containerId) === pair) engine.embed(hash, containerId);
        });
      });
  }

  loadBundle(): void {
    const { document } = this.globalWindow;
    this.globalWindow.ecom = Object.assign(this.globalWindow.ecom ?? {}, {
      siteWindow: this.siteWindowService,
      getPlace: () => this.widgetPlaceService.getPlace(),
    });
    const style = Object.assign(document.createElement('link'), {
      rel: 'stylesheet',
      href: 'widget-js/assets/styles/widgetBundle.css',
    });
    const script = Object.assign(document.createElement('script'), { src: 'widget-js/bundle.js' });
    // Without its styles a widget in the page would show all that it has at once.
    const loaded = [style, script].map(
      (part) =>
        new Promise((done, fail) => {
          part.addEventListener('load', done);
          part.addEventListener('error', fail);
        }),
    );
    this.engineCame(Promise.all(loaded).then(() => this.globalWindow.ecom!.widget!));
    // Only who asks for a widget misses it.
    this.engine.catch(() => undefined);
    document.body.append(style, script);
  }

  /** Tells whether the widget has come. */
  async show(hash: string, showId: string | null, gamification?: unknown): Promise<boolean> {
    return !!(await this.ask((engine) => engine.show(hash, showId, gamification)));
  }

  close(hash: string, showId: string | null): void {
    void this.ask((engine) => engine.close(hash, showId));
  }

  private async ask<Answer>(
    question: (engine: WidgetEngine) => Answer | Promise<Answer>,
  ): Promise<Answer | undefined> {
    try {
      return await question(await this.engine);
    } catch (error) {
      console.error('[WidgetService]', error);
      return undefined;
    }
  }
}
