/*
 * Turns coordinates and options into an element that stands for one place on the map. The
 * customer's own position becomes a plain span, and other places become a button with either the
 * standard pin or a picture and an optional layout over it. The element is built once, in the
 * constructor, and is not positioned here.
 */
import type {
  MapCoordinates,
  PlacemarkOptions,
  PlacemarkProperties,
} from '../../../src/app/order-options/maps/maps-script.ts';
import { Events } from './events.ts';
import { type WorldPoint, toWorld } from '../../../demo-backend/town/projection.ts';
import type { DrawnLayoutClass } from './template-layout.ts';

const PIN =
  '<svg viewBox="0 0 32 40" aria-hidden="true"><path d="M16 40C9 30 2 24 2 15a14 14 0 0 1 28 0c0 9-7 15-14 25Z"/><circle cx="16" cy="15" r="5"/></svg>';

export class Placemark {
  readonly place: WorldPoint;
  readonly element: HTMLElement;
  readonly events = new Events<'click'>();
  readonly properties: PlacemarkProperties;

  constructor(coordinates: MapCoordinates, properties: PlacemarkProperties, options: PlacemarkOptions) {
    this.place = toWorld(coordinates);
    // Has to be set before makeButton(), which reads the name from it.
    this.properties = properties;
    this.element =
      options.preset === 'islands#geolocationIcon'
        ? Object.assign(document.createElement('span'), { className: 'self' })
        : this.makeButton(options);
  }

  private makeButton(options: PlacemarkOptions): HTMLButtonElement {
    const { hintContent, balloonContentHeader } = this.properties;
    // An empty hint counts as given and leaves the name empty; only a missing one falls back to
    // the balloon's header.
    const name = hintContent ?? balloonContentHeader ?? '';
    const button = document.createElement('button');
    button.type = 'button';
    button.title = name;
    button.setAttribute('aria-label', name);
    if (!options.iconLayout) {
      button.className = 'pin';
      button.innerHTML = PIN;
      return button;
    }
    const [width, height] = options.iconImageSize ?? [32, 32];
    // By default the middle of the bottom edge stands on the place: a size of 32 by 32 gives
    // margins of -32px at the top and -16px at the left.
    const [x, y] = options.iconImageOffset ?? [-width / 2, -height];
    button.className = 'picture';
    button.style.margin = `${y}px 0 0 ${x}px`;
    // Without a picture the place keeps a mark of the same size.
    const picture = options.iconImageHref
      ? Object.assign(new Image(width, height), { src: options.iconImageHref, alt: '' })
      : Object.assign(document.createElement('i'), { style: `width:${width}px;height:${height}px` });
    button.append(picture);
    if (options.iconContentLayout) {
      const content = document.createElement('span');
      const OwnLayout = options.iconContentLayout as DrawnLayoutClass;
      // The layout fills the span while it is still outside the document, so its build() can't
      // measure anything yet.
      new OwnLayout(content, this.properties).build();
      button.append(content);
    }
    return button;
  }
}
