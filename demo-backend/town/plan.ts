import type { WorldPoint } from './projection.ts';

/**
 * The lay-out under the drawn map. Streets follow a grid that each level halves, on a plane bent so that nothing
 * looks ruled. All of it is worked out from the place alone: a map needs no data, and everybody who asks about a
 * place finds the same street and house there.
 */

/** The part of a street between two crossings. */
export interface StreetPart {
  isColumn: boolean;
  line: number;
  cell: number;
}

export interface House {
  street: StreetPart;
  /** Counted from the beginning of the part. */
  plot: number;
  isRight: boolean;
  /** How many other houses stand between it and the street. */
  behind: number;
}

/** The narrowest streets that there are: they part blocks of some 350 m. */
export const STREET_LEVEL = 16;
/** Plots along each side of a block. */
export const PLOTS = 8;
export const PLOT_LEVEL = STREET_LEVEL + Math.log2(PLOTS);
/** Level of the widest parks. Wider ones disappear when the map comes close, and are built over then. */
export const WIDEST_PARK = 14;
const RIVER_LEVEL = 11;
export const RIVER_WIDTH = 0.05 * 2 ** -RIVER_LEVEL;
const FINEST_BEND = 21;
/** Angle of all streets: no town is laid out straight to the north. */
export const TURN = -0.28;

export function toPlan(place: WorldPoint): WorldPoint {
  const turned = turn(place);
  // Each axis bends with the other, so the place has to be closed in on.
  let point = turned;
  for (let step = 0; step < 32; step++) {
    point = { x: turned.x - bend(point.y, 1), y: turned.y - bend(point.x, 2) };
  }
  return point;
}

export function fromPlan({ x, y }: WorldPoint): WorldPoint {
  return turn({ x: x + bend(y, 1), y: y + bend(x, 2) }, -TURN);
}

export function turn({ x, y }: WorldPoint, angle = TURN): WorldPoint {
  return { x: x * Math.cos(angle) + y * Math.sin(angle), y: y * Math.cos(angle) - x * Math.sin(angle) };
}

/** Waves from the size of a country down to that of a yard. */
export function bend(value: number, kind: 1 | 2): number {
  let sum = 0;
  for (let level = 3; level < FINEST_BEND; level++) {
    const frequency = 0.61 * 2 ** level;
    sum += (0.022 / frequency) * Math.sin(2 * Math.PI * (value * frequency + chance(level, kind, 0)));
  }
  return sum;
}

/** The first level that has this line of another one. */
export function ownLevelOf(line: number, level: number): number {
  return level - (line === 0 ? level : 31 - Math.clz32(line & -line));
}

/** Blocks of one size would look like squared paper, so streets have gaps. Line and cell are of the given level. */
export function hasStreet({ isColumn, line, cell }: StreetPart, level = STREET_LEVEL): boolean {
  const ownLevel = ownLevelOf(line, level);
  const steps = level - ownLevel;
  return (
    ownLevel <= STREET_LEVEL &&
    (isColumn || !hasRiver(line, level)) &&
    chance(line >> steps, cell >> steps, isColumn ? 3 : 4) >= 0.3
  );
}

export function hasRiver(row: number, level: number): boolean {
  const ownLevel = ownLevelOf(row, level);
  return ownLevel <= RIVER_LEVEL && chance(row >> (level - ownLevel), ownLevel, 5) <= 0.5;
}

export function isPark(column: number, row: number, level: number): boolean {
  return chance(column, row, level) <= 0.035;
}

/** What stands on a plot. It belongs to the nearest street; yards, parks and water have no address. */
export function houseOn(column: number, row: number): House | null {
  if (chance(column, row, 6) < 0.2 || isInPark(column, row) || isInRiver(row)) return null;
  const [line, x] = [Math.floor(column / PLOTS), column % PLOTS];
  const [cell, y] = [Math.floor(row / PLOTS), row % PLOTS];
  const last = PLOTS - 1;
  const sides: House[] = [
    { street: { isColumn: true, line, cell }, plot: y, isRight: true, behind: x },
    { street: { isColumn: true, line: line + 1, cell }, plot: y, isRight: false, behind: last - x },
    { street: { isColumn: false, line: cell, cell: line }, plot: x, isRight: true, behind: y },
    { street: { isColumn: false, line: cell + 1, cell: line }, plot: x, isRight: false, behind: last - y },
  ];
  const [house] = sides
    .filter(({ street, behind }) => behind < PLOTS / 2 && hasStreet(street))
    .sort((a, b) => a.behind - b.behind);
  return house ?? null;
}

/** Column and row of the plot that a house stands on. */
export function plotOf({ street, plot, isRight, behind }: House): [column: number, row: number] {
  const across = street.line * PLOTS + (isRight ? behind : -1 - behind);
  const along = street.cell * PLOTS + plot;
  return street.isColumn ? [across, along] : [along, across];
}

function isInPark(column: number, row: number): boolean {
  for (let level = WIDEST_PARK; level <= STREET_LEVEL; level++) {
    const steps = PLOT_LEVEL - level;
    if (isPark(column >> steps, row >> steps, level)) return true;
  }
  return false;
}

function isInRiver(row: number): boolean {
  const place = (row + 0.5) / 2 ** PLOT_LEVEL;
  const river = Math.round(place * 2 ** RIVER_LEVEL);
  return Math.abs(place - river / 2 ** RIVER_LEVEL) < RIVER_WIDTH * 0.6 && hasRiver(river, RIVER_LEVEL);
}

/** A number between 0 and 1 that is always the same for the same place. */
export function chance(x: number, y: number, kind: number): number {
  let mix =
    Math.imul(x ^ 0x9e3779b9, 0x85ebca6b) ^ Math.imul(y + 0x7f4a7c15, 0xc2b2ae35) ^ (kind * 0x27d4eb2f);
  mix = Math.imul(mix ^ (mix >>> 15), 0x2c1b3c6d);
  mix = Math.imul(mix ^ (mix >>> 12), 0x297a2d39);
  return ((mix ^ (mix >>> 15)) >>> 0) / 2 ** 32;
}
