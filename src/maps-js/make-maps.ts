import type { MapsScript } from '../app/order-options/maps/maps-script';
import { Area } from './area';
import { Clusterer } from './clusterer';
import { geocode, suggest } from './geocoder';
import { Pane } from './pane';
import { Placemark } from './placemark';
import { StreetMap } from './street-map';
import { style } from './style';
import { createClass } from './template-layout';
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
    GeoObject: Area,
    Clusterer,
    templateLayoutFactory: { createClass },
    pane: { StaticPane: Pane },
    geocode: (request) => geocode(request, town),
    suggest: (text) => suggest(text, town),
  };
}
