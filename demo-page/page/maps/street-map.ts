/*
 * Puts together the map that the app sees: a canvas for the town, layers above it for panes, marks
 * and the balloon, and a camera that holds centre and zoom. Gestures, buttons and calls from the
 * app move the camera or change the set of objects, and both end in draw(), which asks for one
 * frame. That frame paints everything anew from the camera and the set, so no other code here
 * needs to update the picture.
 */
import type { MapCoordinates, StaticPane } from '../../../src/app/order-options/maps/maps-script.ts';
import { Area } from './area.ts';
import { Balloon } from './balloon.ts';
import { Camera } from './camera.ts';
import type { Clusterer } from './clusterer.ts';
import { drawHouses } from './draw-houses.ts';
import { drawStreets } from './draw-streets.ts';
import { Events } from './events.ts';
import { followFingers, offsetIn } from './follow-fingers.ts';
import { Marks } from './marks.ts';
import type { Placemark } from './placemark.ts';
import { TURN } from '../../../demo-backend/town/plan.ts';
import { fromWorld, toWorld, worldSize } from '../../../demo-backend/town/projection.ts';
import { writeNames } from './write-names.ts';

type MapObject = Placemark | Clusterer | Area;

const isArea = (object: MapObject): object is Area => object instanceof Area;
const isStanding = (object: MapObject): object is Placemark | Clusterer => !isArea(object);

export class StreetMap {
  private readonly root = document.createElement('div');
  private readonly canvas = document.createElement('canvas');
  /**
   * Stays outside the document: the areas are put together on it before they are copied to the
   * visible canvas.
   */
  private readonly glass = document.createElement('canvas');
  private readonly ground = document.createElement('div');
  private readonly camera: Camera;
  private readonly balloon = new Balloon();
  private readonly marks: Marks;
  private readonly resizing = new ResizeObserver(() => this.draw());
  /**
   * Adding an object twice keeps one entry. The order of adding matters, as tap() looks for the
   * area that came last.
   */
  private readonly objects = new Set<MapObject>();
  /**
   * Number of the frame last asked for. Cancelling 0, before there is any, does nothing.
   */
  private frame = 0;

  readonly events = new Events<'actionend'>();
  readonly geoObjects = {
    add: (object: MapObject): void => this.change(() => this.objects.add(object)),
    remove: (object: MapObject): void => this.change(() => this.objects.delete(object)),
    removeAll: (): void => this.change(() => this.objects.clear()),
  };
  readonly container = { fitToViewport: (): void => this.draw() };
  /**
   * The name of the pane is ignored: whatever is appended goes to the ground, between canvas and
   * marks.
   */
  readonly panes = { append: (_: string, pane: StaticPane): void => this.ground.append(pane.getElement()) };

  constructor(
    container: HTMLElement,
    { center, zoom, controls = [] }: { center: MapCoordinates; zoom: number; controls?: string[] },
  ) {
    this.camera = new Camera(toWorld(center), zoom, {
      moved: () => this.draw(),
      rested: () => this.events.fire('actionend'),
    });
    this.marks = new Marks(this.camera, this.balloon);
    this.root.className = 'street-map';
    this.ground.className = 'ground';
    // Later children lie over earlier ones, so the balloon is appended last, above the zoom
    // buttons too.
    this.root.append(this.canvas, this.ground, this.marks.layer);
    if (controls.includes('zoomControl')) this.root.append(this.makeZoomControl());
    this.root.append(this.balloon.element);
    container.append(this.root);
    // Observing also reports the first size, which brings about the first drawing; the constructor
    // does not call draw() itself.
    this.resizing.observe(this.root);
    followFingers(this.root, this.camera);
    this.root.addEventListener('click', (event) => this.tap(event));
  }

  getCenter(): MapCoordinates {
    return fromWorld(this.camera.center);
  }

  getZoom(): number {
    return this.camera.zoom;
  }

  async panTo(target: MapCoordinates | MapCoordinates[]): Promise<void> {
    // A single place begins with a number, as in [55, 37], while a list begins with another pair.
    // An empty list moves nothing.
    const places = (typeof target[0] === 'number' ? [target] : target) as MapCoordinates[];
    // One leg after another, each at the zoom the camera has when that leg begins.
    for (const place of places) await this.camera.moveTo(toWorld(place), this.camera.zoom);
  }

  async setCenter(place: MapCoordinates, zoom: number): Promise<void> {
    await this.camera.moveTo(toWorld(place), zoom);
  }

  destroy(): void {
    // Comes before the frame is cancelled, since a later move would ask for a new one.
    this.camera.stop();
    cancelAnimationFrame(this.frame);
    this.resizing.disconnect();
    this.root.remove();
  }

  /**
   * The way for every change to the set: changing it elsewhere would leave the marks unaware and
   * the old picture standing.
   */
  private change(change: () => unknown): void {
    change();
    this.marks.forget();
    this.draw();
  }

  private draw(): void {
    // Calls before the next frame melt into one: removing all objects and adding fifty in a row
    // draws once, with the final set.
    cancelAnimationFrame(this.frame);
    this.frame = requestAnimationFrame(() => this.drawNow());
  }

  private drawNow(): void {
    const { clientWidth: width, clientHeight: height } = this.root;
    // A hidden map has no size. The observer asks for a drawing once it gets one.
    if (!width || !height) return;
    // At most two canvas pixels for each page pixel: a map of 400 by 600 on a screen of density 3
    // gets 800 by 1200, not 1200 by 1800.
    const density = Math.min(2, devicePixelRatio);
    // Setting the size also clears the picture.
    this.canvas.width = width * density;
    this.canvas.height = height * density;
    const context = this.canvas.getContext('2d')!;
    context.scale(density, density);
    // From here on the origin is the middle of the map and the unit is a page pixel, which suits
    // points measured from the centre.
    context.translate(width / 2, height / 2);
    const objects = [...this.objects];
    this.drawAreas(context, objects.filter(isArea));
    // Half the diagonal reaches the corners however the town is turned: 500 pixels for a map of
    // 600 by 800.
    this.drawTown(context, Math.hypot(width, height) / 2);
    this.marks.draw(objects.filter(isStanding), width, height);
    this.balloon.draw(this.camera, width, height);
  }

  /** Below the streets and like one coloured glass, so that names can be read also where areas overlap. */
  private drawAreas(context: CanvasRenderingContext2D, areas: readonly Area[]): void {
    // The strongest opacity serves for all areas. The 0 keeps an empty list from giving minus
    // infinity.
    const opacity = Math.max(0, ...areas.map((area) => area.opacity));
    if (!opacity) return;
    const { center, zoom } = this.camera;
    this.glass.width = this.canvas.width;
    this.glass.height = this.canvas.height;
    const glass = this.glass.getContext('2d')!;
    glass.setTransform(context.getTransform());
    for (const area of areas) area.draw(glass, center, worldSize(zoom));
    context.save();
    // The glass is already in canvas pixels, so keeping the transform would scale and shift it a
    // second time.
    context.resetTransform();
    context.globalAlpha = opacity;
    context.drawImage(this.glass, 0, 0);
    context.restore();
  }

  private drawTown(context: CanvasRenderingContext2D, reach: number): void {
    const { center, zoom } = this.camera;
    const view = { center, zoom, reach: reach / worldSize(zoom) };
    // Read for each drawing, so that a change of the page's colours shows with the next frame.
    const { color: halo } = getComputedStyle(this.root);
    const { color: ink, fontFamily } = getComputedStyle(this.canvas);
    context.save();
    context.rotate(TURN);
    context.font = `11px ${fontFamily}`;
    drawStreets(context, view, halo);
    drawHouses(context, view, { ink, halo });
    writeNames(context, view, { ink, halo });
    context.restore();
  }

  private tap(event: MouseEvent): void {
    const target = event.target as Element;
    // Buttons and the balloon keep their taps, so that an area beneath them doesn't answer as
    // well. This covers the zoom buttons, whose clicks also rise to the root.
    if (this.marks.tap(target) || target.closest('button, .balloon')) return this.draw();
    const place = this.camera.placeAt(offsetIn(this.root, event));
    const area = [...this.objects].filter(isArea).findLast((entry) => entry.contains(place));
    // The balloon opens only if there is an area here and firing its click gives a truthy answer.
    if (area?.events.fire('click')) this.balloon.showText(area.properties, place);
    this.draw();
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
      button.addEventListener('click', () => this.camera.zoomBy(step));
      control.append(button);
    }
    return control;
  }
}
