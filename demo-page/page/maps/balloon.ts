/*
 * Shows a single card over the map, either with the text of one place or with a list of
 * placemarks. Both ways go through open, which first closes whatever was shown, so the former list
 * is cleared and its callback told before new content comes in. After that draw has to run
 * whenever the camera moves, to keep the card at its place.
 */
import type { BalloonProperties } from '../../../src/app/order-options/maps/maps-script.ts';
import type { Camera } from './camera.ts';
import type { Placemark } from './placemark.ts';
import { type WorldPoint, worldSize } from '../../../demo-backend/town/projection.ts';
import type { DrawnLayoutClass } from './template-layout.ts';

const MARGIN = 12;
/** Height of the mark that the balloon tells about. */
const MARK_HEIGHT = 44;

/** The card that tells about what has been tapped. There is one at a time. */
export class Balloon {
  readonly element = document.createElement('div');
  private readonly content = document.createElement('div');
  /** A list points at nothing and stands at the lower edge of the map. */
  private place: WorldPoint | null = null;
  private whenClosed = (): void => {};

  constructor() {
    this.element.className = 'balloon';
    this.element.hidden = true;
    const close = document.createElement('button');
    close.type = 'button';
    close.textContent = '×';
    close.setAttribute('aria-label', 'Закрыть');
    close.addEventListener('click', () => this.close());
    this.element.append(this.content, close);
  }

  showText(
    { balloonContentHeader: header, balloonContentBody: body }: BalloonProperties,
    place: WorldPoint,
  ): void {
    // With neither text nothing opens, and a card already shown stays.
    if (!header && !body) return;
    this.open(place);
    this.content.innerHTML = `${header ? `<b>${header}</b>` : ''}<div>${body ?? ''}</div>`;
  }

  showList(placemarks: readonly Placemark[], ItemLayout: DrawnLayoutClass, whenClosed: () => void): void {
    this.open();
    const items = placemarks.map(({ properties }) => {
      const element = this.content.appendChild(document.createElement('div'));
      const item = new ItemLayout(element, properties);
      item.build();
      return item;
    });
    // Set only after open, whose call to close would otherwise run and drop it at once.
    this.whenClosed = () => {
      items.forEach((item) => item.clear());
      whenClosed();
    };
  }

  close(): void {
    this.element.hidden = true;
    const { whenClosed } = this;
    // Taken out before it is called, so each list is cleared once, even if the callback closes the
    // balloon again.
    this.whenClosed = () => {};
    whenClosed();
  }

  /** Beside an edge it moves into the map. */
  draw({ center, zoom }: Camera, width: number, height: number): void {
    if (!this.place) return void this.element.style.removeProperty('transform');
    const { offsetWidth, offsetHeight } = this.element;
    const size = worldSize(zoom);
    const x = (this.place.x - center.x) * size + width / 2 - offsetWidth / 2;
    const y = (this.place.y - center.y) * size + height / 2 - offsetHeight - MARK_HEIGHT;
    // With a map 400 wide and a card 200 wide, x = 250 becomes 188. The left margin wins where the
    // card is too wide for both.
    const left = Math.max(MARGIN, Math.min(width - offsetWidth - MARGIN, x));
    this.element.style.transform = `translate(${left}px, ${Math.max(MARGIN, y)}px)`;
  }

  private open(place: WorldPoint | null = null): void {
    this.close();
    this.place = place;
    this.element.classList.toggle('pointing', !!place);
    this.content.replaceChildren();
    this.element.hidden = false;
  }
}
