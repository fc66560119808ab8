import type { MapEvent, MapEvents } from '../../../src/app/order-options/maps/maps-script.ts';

export class Events<Name extends string> implements MapEvents<Name> {
  private readonly target = new EventTarget();

  add(name: Name, listener: (event: MapEvent) => void): void {
    this.target.addEventListener(name, listener);
  }

  /** False when a listener takes care of everything that would follow. */
  fire(name: Name): boolean {
    return this.target.dispatchEvent(new Event(name, { cancelable: true }));
  }
}
