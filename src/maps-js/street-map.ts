import type { MapCoordinates } from '../app/order-options/maps/maps-script';
import { Clusterer } from './clusterer';
import { drawHouses } from './draw-houses';
import { drawStreets } from './draw-streets';
import { followFingers } from './follow-fingers';
import { groupNearby } from './group-nearby';
import type { Placemark } from './placemark';
import { TURN } from './plan';
import { type WorldPoint, toWorld, worldSize } from './projection';
import type { Town } from './town';
import { writeNames } from './write-names';

const MIN_ZOOM = 3;
const MAX_ZOOM = 18;
const MOVE_MS = 350;

interface Offset {
  x: number;
  y: number;
}

/** Something that stands on the map, and how far beside its place. */
interface Mark {
  place: WorldPoint;
  element: HTMLElement;
  shift: number;
}

export class StreetMap {
  protected readonly town?: Town;
  private readonly root = document.createElement('div');
  private readonly canvas = document.createElement('canvas');
  private readonly layer = document.createElement('div');
  private readonly resizing = new ResizeObserver(() => this.draw());
  private readonly objects = new Set<Placemark | Clusterer>();
  private marks: Mark[] = [];
  private center: WorldPoint;
  private zoom: number;
  /** The whole zoom step that the marks were last gathered for. */
  private markedZoom = NaN;
  private frame = 0;
  private stopMove = (): void => {};

  readonly geoObjects = {
    add: (object: Placemark | Clusterer): void => this.change(() => this.objects.add(object)),
    remove: (object: Placemark | Clusterer): void => this.change(() => this.objects.delete(object)),
  };
  readonly container = { fitToViewport: (): void => this.draw() };

  constructor(
    container: HTMLElement,
    { center, zoom, controls = [] }: { center: MapCoordinates; zoom: number; controls?: string[] },
  ) {
    this.center = toWorld(center);
    this.zoom = zoom;
    this.root.className = 'street-map';
    this.layer.className = 'marks';
    this.root.append(this.canvas, this.layer);
    if (controls.includes('zoomControl')) this.root.append(this.makeZoomControl());
    container.append(this.root);
    this.resizing.observe(this.root);
    followFingers(this.root, {
      start: () => this.stopMove(),
      move: (way, factor, at) => {
        // Also a move that began under the finger, such as the one to the customer's position.
        this.stopMove();
        this.center = this.centerAfter(way);
        this.zoomAt(this.zoom + Math.log2(factor), at);
      },
      glide: (way) => void this.moveTo(this.centerAfter(way), this.zoom),
      approach: (at) => {
        const zoom = this.limit(Math.round(this.zoom) + 1);
        void this.moveTo(this.centerFor(zoom, at), zoom);
      },
    });
  }

  panTo(center: MapCoordinates): Promise<void> {
    return this.moveTo(toWorld(center), this.zoom);
  }

  destroy(): void {
    this.stopMove();
    cancelAnimationFrame(this.frame);
    this.resizing.disconnect();
    this.root.remove();
  }

  private change(change: () => unknown): void {
    change();
    this.markedZoom = NaN;
    this.draw();
  }

  private draw(): void {
    cancelAnimationFrame(this.frame);
    this.frame = requestAnimationFrame(() => this.drawNow());
  }

  private drawNow(): void {
    const { clientWidth: width, clientHeight: height } = this.root;
    if (!width || !height) return;
    const density = Math.min(2, devicePixelRatio);
    // Setting the size also clears the picture.
    this.canvas.width = width * density;
    this.canvas.height = height * density;
    const context = this.canvas.getContext('2d')!;
    context.scale(density, density);
    context.translate(width / 2, height / 2);
    context.rotate(TURN);
    const reach = Math.hypot(width, height) / 2 / worldSize(this.zoom);
    const view = { center: this.center, zoom: this.zoom, reach };
    const { color: halo } = getComputedStyle(this.root);
    const { color: ink, fontFamily } = getComputedStyle(this.canvas);
    context.font = `11px ${fontFamily}`;
    drawStreets(context, view, halo);
    drawHouses(context, view, ink, this.town);
    if (this.town) writeNames(context, view, { ink, halo }, this.town);
    this.placeMarks(width, height);
  }

  private placeMarks(width: number, height: number): void {
    if (this.markedZoom !== Math.floor(this.zoom)) {
      this.markedZoom = Math.floor(this.zoom);
      this.marks = [...this.objects].flatMap((object) =>
        object instanceof Clusterer ? this.gather(object) : { ...object, shift: 0 },
      );
      this.layer.replaceChildren(...this.marks.map(({ element }) => element));
    }
    const size = worldSize(this.zoom);
    for (const { place, element, shift } of this.marks) {
      const x = (place.x - this.center.x) * size + width / 2 + shift;
      const y = (place.y - this.center.y) * size + height / 2;
      element.style.transform = `translate(${x}px, ${y}px)`;
    }
  }

  private gather({ placemarks, isDark }: Clusterer): Mark[] {
    return groupNearby(placemarks, this.markedZoom).flatMap((group) => {
      if (group.length > 1 && this.markedZoom < MAX_ZOOM) return this.makeCluster(group, isDark);
      // As close as the map gets, those in one house stand side by side.
      return group.map(({ place, element }, i) => ({
        place,
        element,
        shift: (i - (group.length - 1) / 2) * 40,
      }));
    });
  }

  private makeCluster(group: readonly Placemark[], isDark: boolean): Mark {
    const [xs, ys] = [group.map(({ place }) => place.x), group.map(({ place }) => place.y)];
    const [left, right, top, bottom] = [Math.min(...xs), Math.max(...xs), Math.min(...ys), Math.max(...ys)];
    const place = { x: (left + right) / 2, y: (top + bottom) / 2 };
    const element = document.createElement('button');
    element.type = 'button';
    element.className = isDark ? 'cluster dark' : 'cluster';
    element.textContent = String(group.length);
    element.setAttribute('aria-label', `Показать ближе, точек: ${group.length}`);
    element.addEventListener('click', () => {
      const { clientWidth, clientHeight } = this.root;
      const fitting = Math.log2(
        Math.min(clientWidth / (right - left), clientHeight / (bottom - top)) / worldSize(0) / 2,
      );
      void this.moveTo(place, this.limit(Math.max(Math.floor(this.zoom) + 1, Math.floor(fitting))));
    });
    return { place, element, shift: 0 };
  }

  private makeZoomControl(): HTMLElement {
    const control = document.createElement('div');
    control.className = 'zoom';
    for (const [sign, name, step] of [
      ['+', 'Приблизить', 1],
      ['−', 'Отдалить', -1],
    ] as const) {
      const button = document.createElement('button');
      button.type = 'button';
      button.textContent = sign;
      button.setAttribute('aria-label', name);
      button.addEventListener(
        'click',
        () => void this.moveTo(this.center, this.limit(Math.round(this.zoom) + step)),
      );
      control.append(button);
    }
    return control;
  }

  private limit(zoom: number): number {
    return Math.max(MIN_ZOOM, Math.min(MAX_ZOOM, zoom));
  }

  private centerAfter({ x, y }: Offset): WorldPoint {
    const size = worldSize(this.zoom);
    return { x: this.center.x - x / size, y: this.center.y - y / size };
  }

  /** The centre with which the place under the finger stays there. */
  private centerFor(zoom: number, { x, y }: Offset): WorldPoint {
    const change = 1 / worldSize(this.zoom) - 1 / worldSize(zoom);
    return { x: this.center.x + x * change, y: this.center.y + y * change };
  }

  private zoomAt(zoom: number, at: Offset): void {
    const limited = this.limit(zoom);
    this.center = this.centerFor(limited, at);
    this.zoom = limited;
    this.draw();
  }

  private moveTo(center: WorldPoint, zoom: number): Promise<void> {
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
        this.zoom = zoom + (start.zoom - zoom) * left;
        // Where the zoom changes too, the way on the screen stays straight only in step with it.
        const way =
          start.zoom === zoom ? left : (2 ** -this.zoom - 2 ** -zoom) / (2 ** -start.zoom - 2 ** -zoom);
        this.center = {
          x: center.x + (start.center.x - center.x) * way,
          y: center.y + (start.center.y - center.y) * way,
        };
        this.drawNow();
        if (left) timer = requestAnimationFrame(step);
        else resolve();
      };
      step();
    });
  }
}
