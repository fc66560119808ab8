import { type WorldPoint, worldSize } from '../../../demo-backend/town/projection.ts';

const MIN_ZOOM = 3;
export const MAX_ZOOM = 18;
const MOVE_MS = 350;
/** How long a finger must rest to have finished, whether it has left the map or not. */
const REST_MS = 120;

/** Pixels from the middle of the map. */
export interface Offset {
  x: number;
  y: number;
}

interface CameraListener {
  moved(): void;
  rested(): void;
}

/** Where the map looks, and how it gets elsewhere. */
export class Camera {
  center: WorldPoint;
  zoom: number;
  private readonly listener: CameraListener;
  private rest = 0;
  private stopMove = (): void => {};

  constructor(center: WorldPoint, zoom: number, listener: CameraListener) {
    this.center = center;
    this.zoom = zoom;
    this.listener = listener;
  }

  stop(): void {
    this.stopMove();
  }

  limit(zoom: number): number {
    return Math.max(MIN_ZOOM, Math.min(MAX_ZOOM, zoom));
  }

  /** What lies under a finger stays there, however the map is moved and spread. */
  follow(way: Offset, factor: number, at: Offset): void {
    // Also a move that began under the finger, such as the one to the customer's position.
    this.stopMove();
    const zoom = this.limit(this.zoom + Math.log2(factor));
    this.center = this.centerAfter(way);
    this.look(this.centerFor(zoom, at), zoom);
  }

  glide(way: Offset): void {
    void this.moveTo(this.centerAfter(way), this.zoom);
  }

  zoomBy(step: number, at: Offset = { x: 0, y: 0 }): void {
    const zoom = this.limit(Math.round(this.zoom) + step);
    void this.moveTo(this.centerFor(zoom, at), zoom);
  }

  moveTo(center: WorldPoint, zoom: number): Promise<void> {
    this.stopMove();
    const start = { center: this.center, zoom: this.zoom, time: performance.now() };
    const duration = matchMedia('(prefers-reduced-motion: reduce)').matches ? 1 : MOVE_MS;
    return new Promise((resolve) => {
      let timer = 0;
      this.stopMove = () => {
        cancelAnimationFrame(timer);
        resolve();
      };
      const step = () => {
        const left = Math.max(0, 1 - (performance.now() - start.time) / duration) ** 3;
        const current = zoom + (start.zoom - zoom) * left;
        // Where the zoom changes too, the way on the screen stays straight only in step with it.
        const way =
          start.zoom === zoom ? left : (2 ** -current - 2 ** -zoom) / (2 ** -start.zoom - 2 ** -zoom);
        const between = (from: number, to: number) => to + (from - to) * way;
        this.look({ x: between(start.center.x, center.x), y: between(start.center.y, center.y) }, current);
        if (left) timer = requestAnimationFrame(step);
        else resolve();
      };
      step();
    });
  }

  placeAt({ x, y }: Offset): WorldPoint {
    const size = worldSize(this.zoom);
    return { x: this.center.x + x / size, y: this.center.y + y / size };
  }

  private look(center: WorldPoint, zoom: number): void {
    this.center = center;
    this.zoom = zoom;
    this.listener.moved();
    clearTimeout(this.rest);
    this.rest = window.setTimeout(() => this.listener.rested(), REST_MS);
  }

  private centerAfter({ x, y }: Offset): WorldPoint {
    return this.placeAt({ x: -x, y: -y });
  }

  /** The centre with which the place under the finger stays there. */
  private centerFor(zoom: number, { x, y }: Offset): WorldPoint {
    const change = 1 / worldSize(this.zoom) - 1 / worldSize(zoom);
    return { x: this.center.x + x * change, y: this.center.y + y * change };
  }
}
