import { Injectable, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Subject, delay, tap } from 'rxjs';
import { SiteWindowService } from '../navigation/site-window.service';
import { GlobalWindowToken } from '../start/tokens';
import type { WidgetEngine } from './ecom-bridge';

/** By then a block that has just been made stands on the page. */
const EMBED_DELAY_MS = 1000;

/** Fetches the widget engine, a script of its own, and hands it what the app asks for, as soon as it is there. */
@Injectable({ providedIn: 'root' })
export class WidgetService {
  private readonly page = inject(GlobalWindowToken);
  private readonly siteWindow = inject(SiteWindowService);
  private engineCame!: (engine: WidgetEngine) => void;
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
        this.ask((engine) => {
          const isThere = !!this.page.document.getElementById(containerId);
          if (isThere && latest.get(containerId) === pair) engine.embed(hash, containerId);
        });
      });
  }

  loadBundle(): void {
    const { document } = this.page;
    (this.page.ecom ??= {}).siteWindow = this.siteWindow;
    const style = Object.assign(document.createElement('link'), {
      rel: 'stylesheet',
      href: 'widget-js/assets/styles/widgetBundle.css',
    });
    const script = Object.assign(document.createElement('script'), { src: 'widget-js/bundle.js' });
    // Without its styles a widget in the page would show all that it has at once.
    const loaded = [style, script].map((part) => new Promise((done) => part.addEventListener('load', done)));
    void Promise.all(loaded).then(() => {
      const engine = this.page.ecom?.widget;
      if (engine) this.engineCame(engine);
    });
    document.body.append(style, script);
  }

  show(hash: string, showId: string | null, gamification?: unknown): void {
    this.ask((engine) => engine.show(hash, showId, gamification));
  }

  close(hash: string, showId: string | null): void {
    this.ask((engine) => engine.close(hash, showId));
  }

  closeAll(): void {
    this.ask((engine) => engine.closeAll());
  }

  embed(hash: string, containerId: string, customProps?: unknown): void {
    this.ask((engine) => engine.embed(hash, containerId, customProps));
  }

  preview(hash: string, customProps?: unknown): void {
    this.ask((engine) => engine.preview(hash, customProps));
  }

  manualPreview(widget: unknown, customProps?: unknown): void {
    this.ask((engine) => engine.manualPreview(widget, customProps));
  }

  getPreviewImage(widget: unknown): void {
    this.ask((engine) => engine.getPreviewImage(widget));
  }

  private ask(question: (engine: WidgetEngine) => void): void {
    this.engine.then(question).catch((error: unknown) => console.error('[WidgetService]', error));
  }
}
