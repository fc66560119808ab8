import { Injectable, signal } from '@angular/core';

/** The last one of many that a drag at the window's edge brings: each asks for pictures of its own. */
const CALM_MS = 100;

/**
 * The width that the app has at the moment. The screen's is another one where the window is narrower, as beside
 * another app on a tablet, and once the phone is turned.
 */
@Injectable({ providedIn: 'root' })
export class AppWidthService {
  private readonly width = signal(0);
  readonly $width = this.width.asReadonly();

  constructor() {
    const app = document.querySelector('ion-app') ?? document.body;
    const measure = () => this.width.set(app.clientWidth);
    measure();
    let timer: ReturnType<typeof setTimeout>;
    new ResizeObserver(() => {
      clearTimeout(timer);
      timer = setTimeout(measure, CALM_MS);
    }).observe(app);
  }
}
