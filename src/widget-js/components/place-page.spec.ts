/*
 * Checks the placement arithmetic on one sample: a 400 by 300 page whose margins of 20 bring it to
 * 440 by 340.
 */
import type { WidgetPageStyleProps } from '../records/widget-record';
import { calcAnimationDistance, placeEmbed, placePopup } from './place-page';

const margins = { top: 20, right: 20, bottom: 20, left: 20 };
const page = { width: 400, height: 300 };
const at = (vertical: string, horizontal: string) =>
  ({ margins, position: { vertical, horizontal } }) as WidgetPageStyleProps;

// The tighter side decides: a 300 by 200 screen allows 300 / 440 = 0.68 in width but 200 / 340 =
// 0.59 in height, so the height wins. The first screen has room for more than 1, where the scale
// stops.
it.each([
  [{ width: 1024, height: 768 }, 1],
  [{ width: 360, height: 640 }, 360 / 440],
  [{ width: 300, height: 200 }, 200 / 340],
])('fits a pop-up into a screen of %o', (screen, scale) => {
  expect(placePopup(page, at('center', 'center'), margins, screen).scale).toBeCloseTo(scale);
});

it('keeps the margins of a corner at the size in which the page is drawn', () => {
  const { scale, style } = placePopup(page, at('bottom', 'right'), margins, { width: 220, height: 640 });
  expect(scale).toBe(0.5);
  expect(style).toMatchObject({
    right: '10px',
    bottom: '10px',
    left: 'auto',
    transformOrigin: 'right bottom',
  });
});

it('fills the width of its host with an embedded page, also where that is larger than drawn', () => {
  expect(placeEmbed(page, margins, 880)).toMatchObject({ scale: 2, height: 680, style: { left: '40px' } });
});

it('sends a page just out of the screen, measured in the page itself', () => {
  const screen = { width: 1000, height: 800 };
  // Sideways a centred page travels (1000 + 440 * 0.5) / 2 = 610 on the screen, which is 1220 at
  // scale 0.5.
  expect(calcAnimationDistance(page, at('top', 'center'), screen, 0.5)).toEqual({
    top: 340,
    bottom: 1600,
    left: 1220,
    right: 1220,
  });
});
