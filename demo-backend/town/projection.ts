import type { MapCoordinates } from '../../src/app/order-options/maps/maps-script.ts';

/** A place on the flat square world: both values run from 0 to 1, to the east and to the south. */
export interface WorldPoint {
  x: number;
  y: number;
}

/** The flat world's northern edge: beyond it, it would stretch without end. */
const MAX_LATITUDE = 85.05;

/** The projection of all street maps, so that distances and directions look as they do elsewhere. */
export function toWorld([latitude, longitude]: MapCoordinates): WorldPoint {
  const sine = Math.sin((Math.max(-MAX_LATITUDE, Math.min(MAX_LATITUDE, latitude)) * Math.PI) / 180);
  return { x: longitude / 360 + 0.5, y: 0.5 - Math.atanh(sine) / (2 * Math.PI) };
}

export function fromWorld({ x, y }: WorldPoint): MapCoordinates {
  return [(Math.asin(Math.tanh((0.5 - y) * 2 * Math.PI)) * 180) / Math.PI, (x - 0.5) * 360];
}

/** Pixels across the whole world. */
export function worldSize(zoom: number): number {
  return 256 * 2 ** zoom;
}
