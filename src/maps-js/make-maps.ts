import type { MapsScript } from '../app/order-options/maps/maps-script';
import { Clusterer } from './clusterer';
import { Placemark } from './placemark';
import { StreetMap } from './street-map';
import { style } from './style';
import type { Town } from './town';

/** The script under the name and with the calls of the outside one. Without a town nobody has an address there. */
export function makeMaps(town?: Town): MapsScript {
  document.head.append(Object.assign(document.createElement('style'), { textContent: style }));
  return {
    ready: (callback) => callback(),
    Map: class extends StreetMap {
      protected override readonly town = town;
    },
    Placemark,
    Clusterer,
  };
}
