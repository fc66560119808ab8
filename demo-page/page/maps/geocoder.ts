/*
 * Answers address queries from the town's own data, in the shape that the maps script promises.
 * The town is asked at once; only the answer comes as a promise.
 */
import type {
  GeocodeAnswer,
  MapCoordinates,
  SuggestedAddress,
} from '../../../src/app/order-options/maps/maps-script.ts';
import { town } from '../../../demo-backend/town/town.ts';

export async function geocode(request: string | MapCoordinates): Promise<GeocodeAnswer> {
  const address = typeof request === 'string' ? town.findByText(request) : town.findAt(request);
  const found = address && {
    geometry: { getCoordinates: () => address.at },
    getAddressLine: () => address.line,
    getLocalities: () => [address.city],
    getThoroughfare: () => address.street,
    getPremiseNumber: () => address.house,
  };
  return {
    geoObjects: { get: (index) => (index === 0 ? found : undefined) },
  };
}

export async function suggest(text: string): Promise<SuggestedAddress[]> {
  return town.suggest(text).map((value) => ({ value }));
}
