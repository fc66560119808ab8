import { Injectable } from '@angular/core';

/** Something to wait for in the way of a service that gets ready. */
class Milestone {
  private pass!: () => void;
  private readonly passed = new Promise<void>((resolve) => (this.pass = resolve));

  ready(): Promise<void> {
    return this.passed;
  }

  reach(): void {
    this.pass();
  }
}

/**
 * How far the start has come, in its order. It runs above everybody else (`BootstrapService`), so it tells here whoever
 * has to wait for it.
 */
@Injectable({ providedIn: 'root' })
export class StartProgressService {
  /** What the device knows of the last start counts until the backend has answered. */
  readonly recalled = new Milestone();
  /** The organisation's texts, colours and settings have arrived, and all that runs beside the screens works. */
  readonly started = new Milestone();
  /** The main page has something to show: what the customer saw last, today's, or why there is nothing. */
  readonly shown = new Milestone();
  /** It is known who the customer is, in which city, and what he was about to order. */
  readonly settled = new Milestone();
}
