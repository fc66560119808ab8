import type { MapCoordinates } from '../../src/app/order-options/maps/maps-script';

/** All cities are built to the same plan. */
export interface City {
  id: string;
  name: string;
  region?: string;
  at: MapCoordinates;
  /** There are others of this name: without its region nobody knows which one is meant. */
  isAmbiguous?: boolean;
}

export const MOSCOW = '1';
export const KAZAN = '2';
export const YEKATERINBURG = '3';
export const VLADIVOSTOK = '4';

export const cities: readonly City[] = [
  { id: MOSCOW, name: 'Москва', at: [55.7539, 37.6208] },
  { id: KAZAN, name: 'Казань', region: 'Республика Татарстан', at: [55.7887, 49.1221] },
  { id: YEKATERINBURG, name: 'Екатеринбург', region: 'Свердловская область', at: [56.8389, 60.6057] },
  { id: VLADIVOSTOK, name: 'Владивосток', region: 'Приморский край', at: [43.1155, 131.8855] },
  { id: '5', name: 'Заречный', region: 'Московская область', at: [55.74, 37.87], isAmbiguous: true },
];

export const cityNames: Readonly<Record<string, string>> = Object.fromEntries(
  cities.map(({ id, name }) => [id, name]),
);
