import { Injectable, computed, signal } from '@angular/core';

/**
 * How long the width must hold still before it counts. A drag at the window's edge brings many, and each asks for
 * pictures of its own.
 */
const CALM_MS = 100;

/**
 * The width that the app has at the moment. The screen's is another one where the window is narrower, as beside
 * another app on a tablet, and once the phone is turned.
 */
@Injectable({ providedIn: 'root' })
export class AppWidthService {
  private readonly app = document.querySelector('ion-app') ?? document.body;
  private readonly $changes = signal(0);
  /** Measured only for who asks: the browser has to lay out the page for it, at a start half-drawn. */
  readonly $width = computed(() => {
    this.$changes();
    return this.app.clientWidth;
  });

  constructor() {
    let timer: ReturnType<typeof setTimeout>;
    new ResizeObserver(() => {
      clearTimeout(timer);
      timer = setTimeout(() => this.$changes.update((count) => count + 1), CALM_MS);
    }).observe(this.app);
  }
}
