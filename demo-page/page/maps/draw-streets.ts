import { Neighbourhood } from './neighbourhood.ts';
import { RIVER_WIDTH, WIDEST_PARK } from '../../../demo-backend/town/plan.ts';
import { type WorldPoint, worldSize } from '../../../demo-backend/town/projection.ts';

/** What is seen of the world. Drawing begins at its middle and is turned as the streets are. */
export interface View {
  center: WorldPoint;
  zoom: number;
  /** From the middle to a corner, as a part of the world. */
  reach: number;
}

const WATER = 'rgb(70 140 210 / 22%)';
const PARK = 'rgb(80 170 90 / 16%)';

/**
 * Draws a town that is nowhere: the same streets at the same place however the map is moved, and more of
 * them the closer it is. Each level of streets halves the blocks of the level before.
 */
export function drawStreets(context: CanvasRenderingContext2D, view: View, color: string): void {
  const size = worldSize(view.zoom);
  const level = Math.floor(view.zoom) + 3;
  const place = new Neighbourhood(level, view);

  context.lineCap = context.lineJoin = 'round';
  const path = (points: readonly WorldPoint[]) => {
    context.beginPath();
    for (const { x, y } of points) context.lineTo(x * size, y * size);
  };

  context.fillStyle = PARK;
  for (const { points, ownLevel } of place.parks()) {
    const closeness = view.zoom + 3 - ownLevel;
    path(points);
    // A wide park fills the screen in the end: the next smaller ones come in its place, and a town.
    const fading = ownLevel < WIDEST_PARK ? 4.5 - closeness : 1;
    context.globalAlpha = Math.max(0, Math.min(1, closeness - 1, fading));
    context.fill();
  }
  context.globalAlpha = 1;
  context.strokeStyle = WATER;
  for (const points of place.rivers()) {
    context.beginPath();
    // Water has no corners: every crossing only pulls it to its side.
    points.forEach(({ x, y }, i) => {
      const next = points[i + 1] ?? points[i];
      context.quadraticCurveTo(x * size, y * size, ((x + next.x) / 2) * size, ((y + next.y) / 2) * size);
    });
    context.lineWidth = Math.max(3, RIVER_WIDTH * size);
    context.stroke();
  }
  context.strokeStyle = color;
  for (const { points, ownLevel } of place.streets()) {
    // New streets fade in while the map comes closer, and widen with every further step.
    const closeness = view.zoom + 3 - ownLevel;
    path(points);
    context.globalAlpha = Math.min(1, closeness * 0.6);
    context.lineWidth = 0.5 + 1.25 * closeness + 3 * Math.max(0, closeness - 4);
    context.stroke();
  }
  context.globalAlpha = 1;
}
