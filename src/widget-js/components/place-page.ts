import type { Size } from '../records/element-props';
import type { Margins, WidgetPageStyleProps } from '../records/widget-record';
import type { AnimationDistance } from '../services/animations-list';
import { px } from '../services/css-values';

/** How much larger or smaller a page is drawn than its record says, and where. */
export interface Place {
  scale: number;
  style: {
    left: string;
    top: string;
    right: string;
    bottom: string;
    transform: string;
    transformOrigin: string;
  };
}

const withMargins = ({ width, height }: Size, { left, right, top, bottom }: Margins): Size => ({
  width: width + left + right,
  height: height + top + bottom,
});

/** A pop-up stands at its corner or edge of the screen, smaller where it doesn't fit, but never larger. */
export function placePopup(
  page: Size,
  { position, margins }: WidgetPageStyleProps,
  widgetMargins: Margins,
  screen: Size,
): Place {
  const { width, height } = withMargins(page, widgetMargins);
  const scale = Math.min(1, screen.width / width, screen.height / height);
  const x = anchor(position.horizontal, 'left', 'right', margins.left * scale, margins.right * scale);
  const y = anchor(position.vertical, 'top', 'bottom', margins.top * scale, margins.bottom * scale);
  const sides = { left: 'auto', top: 'auto', right: 'auto', bottom: 'auto' };
  return {
    scale,
    style: {
      ...sides,
      [x.side]: x.distance,
      [y.side]: y.distance,
      transformOrigin: `${x.origin} ${y.origin}`,
      transform: `translate(${x.shift}, ${y.shift}) scale(${scale})`,
    },
  };
}

/** In the middle, different margins push a page aside by half of what they differ in. */
function anchor(place: string, start: string, end: string, startMargin: number, endMargin: number) {
  if (place === start) return { side: start, distance: px(startMargin), origin: start, shift: '0px' };
  if (place === end) return { side: end, distance: px(endMargin), origin: end, shift: '0px' };
  const shift = `calc(-50% + ${px((startMargin - endMargin) / 2)})`;
  return { side: start, distance: '50%', origin: 'center', shift };
}

/** An embedded page takes the whole width of its host, and as much height as it then needs. */
export function placeEmbed(page: Size, margins: Margins, hostWidth: number): Place & { height: number } {
  const { width, height } = withMargins(page, margins);
  const scale = hostWidth / width;
  return {
    scale,
    height: height * scale,
    style: {
      left: px(margins.left * scale),
      top: px(margins.top * scale),
      right: 'auto',
      bottom: 'auto',
      transformOrigin: 'left top',
      transform: `scale(${scale})`,
    },
  };
}

/** How far a page has to travel to leave the screen on each side, in its own pixels. */
export function calcAnimationDistance(
  page: Size,
  { position: { horizontal, vertical }, margins }: WidgetPageStyleProps,
  screen: Size,
  scale: number,
): AnimationDistance {
  const { width, height } = withMargins(page, margins);
  const [left, right] = travel(horizontal, 'left', 'right', width * scale, screen.width);
  const [top, bottom] = travel(vertical, 'top', 'bottom', height * scale, screen.height);
  return { top: top / scale, right: right / scale, bottom: bottom / scale, left: left / scale };
}

function travel(place: string, start: string, end: string, size: number, screen: number): [number, number] {
  if (place === start) return [size, screen];
  if (place === end) return [screen, size];
  return [(screen + size) / 2, (screen + size) / 2];
}
