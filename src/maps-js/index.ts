import type { MapsScript } from '../app/order-options/maps/maps-script';
import { Clusterer } from './clusterer';
import { Placemark } from './placemark';
import { StreetMap } from './street-map';
import { style } from './style';

document.head.append(Object.assign(document.createElement('style'), { textContent: style }));

const ymaps: MapsScript = {
  ready: (callback) => callback(),
  Map: StreetMap,
  Placemark,
  Clusterer,
};
Object.assign(window, { ymaps });
