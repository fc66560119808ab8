import type { View } from './draw-streets.ts';
import { Neighbourhood } from './neighbourhood.ts';
import { STREET_LEVEL, TURN, turn } from '../../../demo-backend/town/plan.ts';
import { toWorld, worldSize } from '../../../demo-backend/town/projection.ts';
import { town } from '../../../demo-backend/town/town.ts';

/** Pixels from one name of a street to the next. */
const SPACING = 256;

export interface Inks {
  ink: string;
  /** Around the letters, so that they can be read on any ground. */
  halo: string;
}

/** Cities while the map is far, then ever smaller streets. */
export function writeNames(context: CanvasRenderingContext2D, view: View, { ink, halo }: Inks): void {
  const size = worldSize(view.zoom);
  context.textAlign = 'center';
  context.textBaseline = 'middle';
  context.fillStyle = ink;
  context.strokeStyle = halo;
  context.lineWidth = 3;
  const write = (text: string, x: number, y: number, angle: number) => {
    context.save();
    context.translate(x * size, y * size);
    context.rotate(angle);
    context.strokeText(text, 0, 0);
    context.fillText(text, 0, 0);
    context.restore();
  };

  if (view.zoom < 12) {
    const middle = turn(view.center);
    for (const { name, at } of town.cities) {
      const { x, y } = turn(toWorld(at));
      write(name, x - middle.x, y - middle.y, -TURN);
    }
    return;
  }
  const block = size / 2 ** STREET_LEVEL;
  const step = Math.max(1, 2 ** Math.round(Math.log2(SPACING / block)));
  const place = new Neighbourhood(STREET_LEVEL, view);
  for (const isColumn of [true, false]) {
    const [lines, cells] = isColumn ? [place.columns, place.rows] : [place.rows, place.columns];
    for (const line of lines) {
      // A name needs room beside its street.
      if (line % Math.max(1, step / 4) !== 0) continue;
      for (const cell of cells) {
        if (cell % step !== Math.floor(step / 2)) continue;
        const name = town.nameOf({ isColumn, line, cell });
        if (!name) continue;
        const { x, y } = isColumn ? place.crossing(line, cell + 0.5) : place.crossing(cell + 0.5, line);
        write(name, x, y, isColumn ? -Math.PI / 2 : 0);
      }
    }
  }
}
