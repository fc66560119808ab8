import type { MapsScript } from '../../../src/app/order-options/maps/maps-script.ts';
import { Area } from './area.ts';
import { Clusterer } from './clusterer.ts';
import { geocode, suggest } from './geocoder.ts';
import { Pane } from './pane.ts';
import { Placemark } from './placemark.ts';
import { StreetMap } from './street-map.ts';
import { style } from './style.ts';
import { createClass } from './template-layout.ts';

declare const ymaps: object;

/** What the app uses of the outside maps script. It draws the made-up town in which the demo's customers live. */
const town: Omit<MapsScript, 'ready'> = {
  Map: StreetMap,
  Placemark,
  GeoObject: Area,
  Clusterer,
  templateLayoutFactory: { createClass },
  pane: { StaticPane: Pane },
  geocode,
  suggest,
};

document.head.append(Object.assign(document.createElement('style'), { textContent: style }));
Object.assign(ymaps, town);
