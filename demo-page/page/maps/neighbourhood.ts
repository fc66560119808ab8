/*
 * Works out which streets, rivers and parks lie near a place, and hands them out as lines of
 * points in world units measured from that place. The constructor numbers the grid lines within
 * reach. The generators walk those numbers, ask the plan what stands there, and turn each pair of
 * numbers into a point through crossing().
 */
import {
  STREET_LEVEL,
  WIDEST_PARK,
  bend,
  hasRiver,
  hasStreet,
  isPark,
  ownLevelOf,
  toPlan,
  turn,
} from '../../../demo-backend/town/plan.ts';
import type { WorldPoint } from '../../../demo-backend/town/projection.ts';
import type { View } from './draw-streets.ts';

/** The crossings around a place, and what lies between them, all relative to that place. */
export class Neighbourhood {
  readonly columns: number[];
  readonly rows: number[];
  private readonly level: number;
  private readonly center: WorldPoint;
  private readonly bends = { 1: new Map<number, number>(), 2: new Map<number, number>() };

  constructor(level: number, { center, reach }: Pick<View, 'center' | 'reach'>) {
    this.level = level;
    this.center = turn(center);
    const { x, y } = toPlan(center);
    const count = Math.ceil(reach * 1.5 * 2 ** level) + 1;
    const around = (value: number) =>
      Array.from({ length: 2 * count }, (_, i) => Math.round(value * 2 ** level) - count + i);
    this.columns = around(x);
    this.rows = around(y);
  }

  *streets(): Generator<{ points: WorldPoint[]; ownLevel: number }> {
    for (const [lines, crossings, isColumn] of this.directions()) {
      for (const line of lines) {
        const ownLevel = ownLevelOf(line, this.level);
        if (ownLevel > STREET_LEVEL) continue;
        let points: WorldPoint[] = [];
        for (const crossing of crossings) {
          points.push(isColumn ? this.crossing(line, crossing) : this.crossing(crossing, line));
          // The cell after this crossing decides whether the run goes on. With crossings 4 to 7
          // and no street in cell 5 the runs are 4 to 5 and 6 to 7. A run of a single point is
          // dropped.
          if (hasStreet({ isColumn, line, cell: crossing }, this.level)) continue;
          if (points.length > 1) yield { points, ownLevel };
          points = [];
        }
        if (points.length > 1) yield { points, ownLevel };
      }
    }
  }

  *rivers(): Generator<WorldPoint[]> {
    for (const row of this.rows) {
      if (!hasRiver(row, this.level)) continue;
      yield this.columns.map((column) => this.crossing(column, row));
    }
  }

  *parks(): Generator<{ points: WorldPoint[]; ownLevel: number }> {
    const widest = Math.min(this.level - 4, WIDEST_PARK);
    for (let ownLevel = widest; ownLevel <= Math.min(this.level - 1, STREET_LEVEL); ownLevel++) {
      // The lower its own level, the larger the park: one level below ours its side is 2 cells,
      // four below it is 16.
      const step = 2 ** (this.level - ownLevel);
      // Also those that begin outside and reach into what is seen.
      const corners = (lines: readonly number[]) =>
        new Set(lines.map((line) => Math.floor(line / step) * step));
      for (const column of corners(this.columns)) {
        for (const row of corners(this.rows)) {
          if (!isPark(column / step, row / step, ownLevel)) continue;
          const side = Array.from({ length: step }, (_, i) => i);
          // Each side leaves its last corner to the next one, so a step of 2 gives 8 points with
          // none repeated. The crossings between corners let the outline follow the bends.
          const points = [
            ...side.map((i) => this.crossing(column + i, row)),
            ...side.map((i) => this.crossing(column + step, row + i)),
            ...side.map((i) => this.crossing(column + step - i, row + step)),
            ...side.map((i) => this.crossing(column, row + step - i)),
          ];
          yield { points, ownLevel };
        }
      }
    }
  }

  private directions(): [number[], number[], boolean][] {
    return [
      [this.columns, this.rows, true],
      [this.rows, this.columns, false],
    ];
  }

  /** Numbers between two lines lead to places between them. */
  crossing(column: number, row: number): WorldPoint {
    // The bend of x depends on the row and that of y on the column, so a line curves along its
    // length.
    return {
      x: column / 2 ** this.level + this.bendOf(row, 1) - this.center.x,
      y: row / 2 ** this.level + this.bendOf(column, 2) - this.center.y,
    };
  }

  /** Once for each line: every frame of a moving map asks for hundreds of crossings. */
  private bendOf(line: number, kind: 1 | 2): number {
    const known = this.bends[kind].get(line);
    // A bend of 0 is a valid entry, so the test is for undefined and not for a falsy value.
    if (known !== undefined) return known;
    const bent = bend(line / 2 ** this.level, kind);
    this.bends[kind].set(line, bent);
    return bent;
  }
}
