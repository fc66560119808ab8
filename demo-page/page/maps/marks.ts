/*
 * Turns placemarks and clusterers into buttons and other elements over the map. Gathering happens
 * only when the whole zoom step changes or after forget; in between, draw merely moves the
 * elements it has. A tap is matched to its mark by element, and the mark then fires events, opens
 * the balloon or brings the camera closer.
 */
import type { Balloon } from './balloon.ts';
import { type Camera, MAX_ZOOM } from './camera.ts';
import { Clusterer } from './clusterer.ts';
import { groupNearby } from './group-nearby.ts';
import type { Placemark } from './placemark.ts';
import { type WorldPoint, worldSize } from '../../../demo-backend/town/projection.ts';

/** Something that stands on the map, and how far beside its place. */
interface Mark {
  place: WorldPoint;
  element: HTMLElement;
  shift: number;
  tap: () => void;
}

/** What stands on the map and moves with it. */
export class Marks {
  readonly layer = document.createElement('div');
  private readonly camera: Camera;
  private readonly balloon: Balloon;
  private marks: Mark[] = [];
  /** The whole zoom step that the marks were last gathered for. */
  private zoom = NaN;

  constructor(camera: Camera, balloon: Balloon) {
    this.camera = camera;
    this.balloon = balloon;
    this.layer.className = 'marks';
  }

  /** Others stand there from the next drawing on. */
  forget(): void {
    // NaN equals nothing, not even itself, so the next draw gathers anew.
    this.zoom = NaN;
  }

  draw(objects: Iterable<Placemark | Clusterer>, width: number, height: number): void {
    if (this.zoom !== Math.floor(this.camera.zoom)) {
      this.zoom = Math.floor(this.camera.zoom);
      this.marks = [...objects].flatMap((object) =>
        object instanceof Clusterer ? this.gather(object) : this.mark(object),
      );
      this.layer.replaceChildren(...this.marks.map(({ element }) => element));
    }
    const size = worldSize(this.camera.zoom);
    for (const { place, element, shift } of this.marks) {
      const x = (place.x - this.camera.center.x) * size + width / 2 + shift;
      const y = (place.y - this.camera.center.y) * size + height / 2;
      element.style.transform = `translate(${x}px, ${y}px)`;
    }
  }

  /** Tells whether something stood there. */
  tap(target: Node): boolean {
    const mark = this.marks.find(({ element }) => element.contains(target));
    mark?.tap();
    return !!mark;
  }

  private mark(placemark: Placemark, clusterer?: Clusterer, shift = 0): Mark {
    const { place, element, properties } = placemark;
    const tap = () => {
      const isFree = placemark.events.fire('click');
      // The clusterer hears of the click even if the placemark's listener has prevented it. The
      // balloon opens only when neither did.
      if ((clusterer?.events.fire('click') ?? true) && isFree) this.balloon.showText(properties, place);
    };
    return { place, element, shift, tap };
  }

  private gather(clusterer: Clusterer): Mark[] {
    return groupNearby(clusterer.placemarks, this.zoom).flatMap((group) => {
      // At the closest zoom a group becomes a cluster only if it can be listed.
      const isListed = this.zoom < MAX_ZOOM || clusterer.itemLayout;
      if (group.length > 1 && isListed) return this.makeCluster(group, clusterer);
      // As close as the map gets, those in one house stand side by side.
      return group.map((placemark, i) => this.mark(placemark, clusterer, (i - (group.length - 1) / 2) * 40));
    });
  }

  private makeCluster(group: readonly Placemark[], clusterer: Clusterer): Mark {
    const [xs, ys] = [group.map(({ place }) => place.x), group.map(({ place }) => place.y)];
    const [left, right, top, bottom] = [Math.min(...xs), Math.max(...xs), Math.min(...ys), Math.max(...ys)];
    // The middle of the box around the group, not the average, so that zooming in there leaves
    // equal room on both sides.
    const place = { x: (left + right) / 2, y: (top + bottom) / 2 };
    const element = document.createElement('button');
    element.type = 'button';
    element.className = clusterer.isDark ? 'cluster dark' : 'cluster';
    element.textContent = String(group.length);
    element.setAttribute('aria-label', `Показать ближе, точек: ${group.length}`);
    const { itemLayout } = clusterer;
    const tap = () => {
      clusterer.events.fire('click');
      // Still one group at the closest zoom means that coming closer would not part them, so they
      // are listed instead.
      if (itemLayout && groupNearby(group, MAX_ZOOM).length === 1) {
        clusterer.events.fire('balloonopen');
        // Lets the clusterer close the list from outside through its balloon.
        clusterer.closeBalloon = () => this.balloon.close();
        this.balloon.showList(group, itemLayout, () => clusterer.events.fire('balloonclose'));
        return;
      }
      const { clientWidth, clientHeight } = this.layer.parentElement!;
      // The zoom at which the box takes up half the map in its tighter direction. If the world
      // were 256 pixels wide at zoom 0, a box of 1/1024 of it on a map of 512 would give log2(512
      // × 1024 / 256 / 2) = 10. Marks at one and the same place give Infinity, which limit cuts to
      // the closest zoom.
      const fitting = Math.log2(
        Math.min(clientWidth / (right - left), clientHeight / (bottom - top)) / worldSize(0) / 2,
      );
      // At least one whole step closer, so that a tap gathers the marks anew: from 12.7 to 13 or
      // beyond.
      const closer = Math.max(Math.floor(this.camera.zoom) + 1, Math.floor(fitting));
      void this.camera.moveTo(place, this.camera.limit(closer));
    };
    return { place, element, shift: 0, tap };
  }
}
