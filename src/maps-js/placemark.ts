import type {
  MapCoordinates,
  PlacemarkOptions,
  PlacemarkProperties,
} from '../app/order-options/maps/maps-script';
import { type WorldPoint, toWorld } from './projection';

const PIN =
  '<svg viewBox="0 0 32 40" aria-hidden="true"><path d="M16 40C9 30 2 24 2 15a14 14 0 0 1 28 0c0 9-7 15-14 25Z"/><circle cx="16" cy="15" r="5"/></svg>';

export class Placemark {
  readonly place: WorldPoint;
  readonly element: HTMLElement;
  readonly events = {
    add: (name: 'click', listener: () => void): void => this.element.addEventListener(name, listener),
  };

  constructor(
    coordinates: MapCoordinates,
    { hintContent = '' }: PlacemarkProperties,
    options: PlacemarkOptions,
  ) {
    this.place = toWorld(coordinates);
    if (options.preset === 'islands#geolocationIcon') {
      this.element = Object.assign(document.createElement('span'), { className: 'self' });
      return;
    }
    const button = document.createElement('button');
    button.type = 'button';
    button.title = hintContent;
    button.setAttribute('aria-label', hintContent);
    if (options.iconImageHref) {
      const [width, height] = options.iconImageSize ?? [32, 32];
      const [x, y] = options.iconImageOffset ?? [-width / 2, -height];
      const picture = Object.assign(new Image(width, height), { src: options.iconImageHref, alt: '' });
      button.className = 'picture';
      button.style.margin = `${y}px 0 0 ${x}px`;
      button.append(picture);
    } else {
      button.className = 'pin';
      button.innerHTML = PIN;
    }
    this.element = button;
  }
}
