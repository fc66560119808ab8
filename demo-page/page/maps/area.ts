/*
 * Keeps the rings of an area as world points, converted once when it is made, so that moving or
 * zooming the map needs no new conversion. The hit test and the drawing read the same rings and
 * fill rule. Clicks reach listeners through the events object, which nothing in here fires.
 */
import type {
  AreaGeometry,
  AreaOptions,
  BalloonProperties,
} from '../../../src/app/order-options/maps/maps-script.ts';
import { Events } from './events.ts';
import { isInside } from '../../../demo-backend/town/is-inside.ts';
import { type WorldPoint, toWorld } from '../../../demo-backend/town/projection.ts';

/** A coloured part of the map. */
export class Area {
  readonly events = new Events<'click'>();
  readonly properties: BalloonProperties;
  private readonly options: AreaOptions;
  private readonly fillRule: CanvasFillRule;
  private readonly rings: readonly (readonly WorldPoint[])[];

  constructor(
    { geometry, properties = {} }: { geometry: AreaGeometry; properties?: BalloonProperties },
    options: AreaOptions,
  ) {
    this.properties = properties;
    this.options = options;
    // The canvas spells the rule without a capital. Anything else, also no rule at all, becomes
    // evenodd.
    this.fillRule = geometry.fillRule === 'nonZero' ? 'nonzero' : 'evenodd';
    this.rings = geometry.coordinates.map((ring) => ring.map(toWorld));
  }

  get opacity(): number {
    return this.options.opacity;
  }

  contains(place: WorldPoint): boolean {
    const around = this.rings.filter((ring) => isInside(place, ring)).length;
    // By evenodd a place within two nested rings counts 2, and 2 % 2 is 0: it lies in a hole.
    return this.fillRule === 'nonzero' ? around > 0 : around % 2 === 1;
  }

  /** The context begins at the middle of the map. What shines through is up to the map. */
  draw(context: CanvasRenderingContext2D, center: WorldPoint, size: number): void {
    // An area without opacity is not drawn, yet contains still answers for it.
    if (!this.opacity) return;
    const path = new Path2D();
    for (const ring of this.rings) {
      ring.forEach(({ x, y }, i) => {
        path[i ? 'lineTo' : 'moveTo']((x - center.x) * size, (y - center.y) * size);
      });
      path.closePath();
    }
    const { fillColor, strokeColor, strokeWidth } = this.options;
    context.fillStyle = fillColor;
    context.fill(path, this.fillRule);
    context.strokeStyle = strokeColor;
    context.lineWidth = strokeWidth;
    context.stroke(path);
  }
}
