import type { MapsScript } from '../../../src/app/order-options/maps/maps-script.ts';
import { Area } from './area.ts';
import { Clusterer } from './clusterer.ts';
import { geocode, suggest } from './geocoder.ts';
import { Pane } from './pane.ts';
import { Placemark } from './placemark.ts';
import { StreetMap } from './street-map.ts';
import { style } from './style.ts';
import { createClass } from './template-layout.ts';

/**
 * Plays the outside maps script, under its name and with those of its calls that the app makes. It draws the made-up
 * town in which the demo's customers live.
 */
const ymaps: MapsScript = {
  ready: (callback) => callback(),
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
Object.assign(window, { ymaps });
