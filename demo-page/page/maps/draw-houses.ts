/*
 * Draws the houses of the plots around the view, one at most to a plot, and writes numbers on them
 * once the map is close enough. The context must already begin at the middle of the map and be
 * turned like the streets.
 */
import type { View } from './draw-streets.ts';
import { Neighbourhood } from './neighbourhood.ts';
import { PLOT_LEVEL, TURN, chance, houseOn } from '../../../demo-backend/town/plan.ts';
import { worldSize } from '../../../demo-backend/town/projection.ts';
import { town } from '../../../demo-backend/town/town.ts';
import type { Inks } from './write-names.ts';

const HOUSE = 'rgb(128 128 128 / 22%)';
/** Zoom from which on houses are drawn: farther away they would be dust. */
const NEAR = 15;
const READABLE = 16.5;

/** Houses, and their numbers where the town has addresses. */
export function drawHouses(context: CanvasRenderingContext2D, view: View, { ink, halo }: Inks): void {
  if (view.zoom < NEAR) return;
  const plot = worldSize(view.zoom) / 2 ** PLOT_LEVEL;
  const place = new Neighbourhood(PLOT_LEVEL, view);
  const size = worldSize(view.zoom);
  // Houses fade in over half a zoom step: at 15.25 the opacity is 0.5, from 15.5 on it is 1.
  context.globalAlpha = Math.min(1, (view.zoom - NEAR) * 2);
  context.textAlign = 'center';
  context.textBaseline = 'middle';
  context.lineWidth = 3;
  context.lineJoin = 'round';
  context.strokeStyle = halo;
  for (const column of place.columns) {
    for (const row of place.rows) {
      const house = houseOn(column, row);
      if (!house) continue;
      // Half a step on in both directions leads from the corner of the plot to its middle.
      const { x, y } = place.crossing(column + 0.5, row + 0.5);
      // Along its street it is longer than deep.
      const length = plot * (0.5 + 0.35 * chance(column, row, 7));
      const [width, height] = house.street.isColumn ? [plot * 0.4, length] : [length, plot * 0.4];
      context.fillStyle = HOUSE;
      context.fillRect(x * size - width / 2, y * size - height / 2, width, height);
      const number = view.zoom >= READABLE && town.numberOf(house);
      if (!number) continue;
      context.save();
      context.translate(x * size, y * size);
      // Turns the number back about the middle of its house, so that it reads level.
      context.rotate(-TURN);
      // The halo goes first, or it would cover the digits.
      context.strokeText(number, 0, 0);
      context.fillStyle = ink;
      context.fillText(number, 0, 0);
      context.restore();
    }
  }
  context.globalAlpha = 1;
}
