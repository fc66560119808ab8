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

/** How far the start has come. It runs above everybody else, so it tells here whoever has to wait for it. */
@Injectable({ providedIn: 'root' })
export class StartProgressService {
  /** What the device knows of the last start counts until the backend has answered. */
  readonly recalled = new Milestone();
  /** The organisation's texts, colours and settings have arrived. */
  readonly configured = new Milestone();
  /** The cart, the orders and what else runs beside the screens work. */
  readonly started = new Milestone();
  /** The order of the last time is back, if there was one. Before, the shop would begin a new one. */
  readonly orderRestored = new Milestone();
  /** The customer has been asked all that the start needs of him: who he is, and in which city. */
  readonly asked = new Milestone();
}
