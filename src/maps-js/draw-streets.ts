import { type WorldPoint, worldSize } from './projection';

export interface View {
  center: WorldPoint;
  zoom: number;
  width: number;
  height: number;
}

/** No town is laid out straight to the north. */
const TURN = -0.28;
const WATER = 'rgb(70 140 210 / 22%)';
const PARK = 'rgb(80 170 90 / 16%)';
const FINEST_LEVEL = 21;

/**
 * Draws a town that is nowhere: the same streets at the same place however the map is moved, and more of
 * them the closer it is. Each level of streets halves the blocks of the level before.
 */
export function drawStreets(context: CanvasRenderingContext2D, view: View, color: string): void {
  const size = worldSize(view.zoom);
  const level = Math.floor(view.zoom) + 3;
  const town = new Town(level, view.center, Math.hypot(view.width, view.height) / 2 / size);

  context.save();
  context.translate(view.width / 2, view.height / 2);
  context.rotate(TURN);
  context.lineCap = context.lineJoin = 'round';
  const path = (points: readonly WorldPoint[]) => {
    context.beginPath();
    for (const { x, y } of points) context.lineTo(x * size, y * size);
  };

  context.fillStyle = PARK;
  for (const { points, ownLevel } of town.parks()) {
    // A park that fills the screen tells nothing more, and the next smaller ones come in its place.
    const closeness = view.zoom + 3 - ownLevel;
    path(points);
    context.globalAlpha = Math.max(0, Math.min(1, closeness - 1, 4.5 - closeness));
    context.fill();
  }
  context.globalAlpha = 1;
  context.strokeStyle = WATER;
  for (const { points, width } of town.rivers()) {
    context.beginPath();
    // Water has no corners: every crossing only pulls it to its side.
    points.forEach(({ x, y }, i) => {
      const next = points[i + 1] ?? points[i];
      context.quadraticCurveTo(x * size, y * size, ((x + next.x) / 2) * size, ((y + next.y) / 2) * size);
    });
    context.lineWidth = Math.max(3, width * size);
    context.stroke();
  }
  context.strokeStyle = color;
  for (const { points, ownLevel } of town.streets()) {
    // New streets fade in while the map comes closer, and widen with every further step.
    const closeness = view.zoom + 3 - ownLevel;
    path(points);
    context.globalAlpha = Math.min(1, closeness * 0.6);
    context.lineWidth = Math.min(7, 0.5 + 1.25 * closeness);
    context.stroke();
  }
  context.restore();
}

/** The crossings around a place, and what lies between them, all relative to that place. */
class Town {
  private readonly level: number;
  private readonly columns: number[];
  private readonly rows: number[];
  private readonly center: WorldPoint;
  private readonly bends = { 1: new Map<number, number>(), 2: new Map<number, number>() };

  constructor(level: number, center: WorldPoint, reach: number) {
    this.level = level;
    this.center = {
      x: center.x * Math.cos(TURN) + center.y * Math.sin(TURN),
      y: center.y * Math.cos(TURN) - center.x * Math.sin(TURN),
    };
    // Streets bend, so the crossing nearest to the centre has to be closed in on.
    let { x, y } = this.center;
    for (let step = 0; step < 8; step++) {
      [x, y] = [this.center.x - bend(y, 1), this.center.y - bend(x, 2)];
    }
    const count = Math.ceil(reach * 1.5 * 2 ** level) + 1;
    const around = (value: number) =>
      Array.from({ length: 2 * count }, (_, i) => Math.round(value * 2 ** level) - count + i);
    this.columns = around(x);
    this.rows = around(y);
  }

  *streets(): Generator<{ points: WorldPoint[]; ownLevel: number }> {
    for (const [lines, crossings, isColumn] of this.directions()) {
      for (const line of lines) {
        const ownLevel = this.ownLevelOf(line);
        const ownLine = line >> (this.level - ownLevel);
        let points: WorldPoint[] = [];
        for (const crossing of crossings) {
          points.push(isColumn ? this.crossing(line, crossing) : this.crossing(crossing, line));
          // Blocks of one size would look like squared paper.
          const isBuiltOver = chance(ownLine, crossing >> (this.level - ownLevel), isColumn ? 3 : 4) < 0.3;
          if (!isBuiltOver) continue;
          if (points.length > 1) yield { points, ownLevel };
          points = [];
        }
        if (points.length > 1) yield { points, ownLevel };
      }
    }
  }

  *rivers(): Generator<{ points: WorldPoint[]; width: number }> {
    for (const row of this.rows) {
      const ownLevel = this.ownLevelOf(row);
      if (ownLevel > 11 || chance(row >> (this.level - ownLevel), ownLevel, 5) > 0.5) continue;
      yield { points: this.columns.map((column) => this.crossing(column, row)), width: 0.05 * 2 ** -11 };
    }
  }

  /** Blocks of the levels before this one. */
  *parks(): Generator<{ points: WorldPoint[]; ownLevel: number }> {
    for (const step of [2, 4, 8, 16]) {
      const ownLevel = this.level - Math.log2(step);
      // Also those that begin outside and reach into what is seen.
      const corners = (lines: readonly number[]) =>
        new Set(lines.map((line) => Math.floor(line / step) * step));
      for (const column of corners(this.columns)) {
        for (const row of corners(this.rows)) {
          if (chance(column / step, row / step, ownLevel) > 0.035) continue;
          const side = Array.from({ length: step }, (_, i) => i);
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

  /** The first level that has this line. */
  private ownLevelOf(line: number): number {
    return this.level - (line === 0 ? this.level : 31 - Math.clz32(line & -line));
  }

  private crossing(column: number, row: number): WorldPoint {
    return {
      x: column / 2 ** this.level + this.bendOf(row, 1) - this.center.x,
      y: row / 2 ** this.level + this.bendOf(column, 2) - this.center.y,
    };
  }

  /** Once for each line: every frame of a moving map asks for hundreds of crossings. */
  private bendOf(line: number, kind: 1 | 2): number {
    const known = this.bends[kind].get(line);
    if (known !== undefined) return known;
    const bent = bend(line / 2 ** this.level, kind);
    this.bends[kind].set(line, bent);
    return bent;
  }
}

/** Waves from the size of a country down to that of a yard. */
function bend(value: number, kind: number): number {
  let sum = 0;
  for (let level = 3; level < FINEST_LEVEL; level++) {
    const frequency = 0.61 * 2 ** level;
    sum += (0.022 / frequency) * Math.sin(2 * Math.PI * (value * frequency + chance(level, kind, 0)));
  }
  return sum;
}

/** A number between 0 and 1 that is always the same for the same place. */
function chance(x: number, y: number, kind: number): number {
  let mix =
    Math.imul(x ^ 0x9e3779b9, 0x85ebca6b) ^ Math.imul(y + 0x7f4a7c15, 0xc2b2ae35) ^ (kind * 0x27d4eb2f);
  mix = Math.imul(mix ^ (mix >>> 15), 0x2c1b3c6d);
  mix = Math.imul(mix ^ (mix >>> 12), 0x297a2d39);
  return ((mix ^ (mix >>> 15)) >>> 0) / 2 ** 32;
}
