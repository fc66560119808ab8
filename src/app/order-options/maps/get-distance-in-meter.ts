import type { GeoPoint } from '../../core/api/records/sale-point';

const EARTH_RADIUS = 6372795;

const radians = (degrees: number) => (degrees * Math.PI) / 180;

/** Along the ground. This form stays exact for neighbours as well as for the other side of the earth. */
export function getDistanceInMeter(from: GeoPoint, to: GeoPoint): number {
  const start = radians(from.latitude);
  const end = radians(to.latitude);
  const turn = radians(to.longitude - from.longitude);
  const y = Math.hypot(
    Math.cos(end) * Math.sin(turn),
    Math.cos(start) * Math.sin(end) - Math.sin(start) * Math.cos(end) * Math.cos(turn),
  );
  const x = Math.sin(start) * Math.sin(end) + Math.cos(start) * Math.cos(end) * Math.cos(turn);
  return Math.atan2(y, x) * EARTH_RADIUS;
}
