import {
  type House,
  PLOTS,
  STREET_LEVEL,
  type StreetPart,
  chance,
  hasStreet,
  houseOn,
  plotOf,
  toPlan,
} from './plan.ts';
import { toWorld } from './projection.ts';
import { type City, cities } from './cities.ts';
import { columns, rows } from './street-names.ts';

export interface Street {
  city: City;
  name: string;
  /** House numbers begin here, also where the street itself has a gap. */
  start: number;
  parts: StreetPart[];
}

/** Every street that has been built in a city. */
export const streets: readonly Street[] = cities.flatMap((city) => {
  const center = toPlan(toWorld(city.at));
  const size = columns.length;
  const [left, top] = [center.x, center.y].map((value) => {
    // Wide streets are the same lines on every plan, and only those have a name for the whole town.
    return Math.round((value * 2 ** STREET_LEVEL) / 4) * 4 - size / 2;
  });
  const lay = (names: readonly string[], line: number, start: number, isColumn: boolean): Street[] =>
    names.map((name, i) => {
      const length = size / names.length;
      const cells = Array.from({ length }, (_, cell) => start + i * length + cell);
      const parts = cells.map((cell) => ({ isColumn, line, cell })).filter((part) => hasStreet(part));
      return { city, name, start: cells[0], parts };
    });
  return [
    ...columns.flatMap((names, i) => lay(names, left + i, top, true)),
    ...rows.flatMap((names, i) => lay(names, top + i, left, false)),
  ].filter(({ parts }) => parts.length > 0);
});

const keyOf = ({ isColumn, line, cell }: StreetPart) => `${isColumn} ${line} ${cell}`;
const streetsByPart = new Map(
  streets.flatMap((street) => street.parts.map((part) => [keyOf(part), street] as const)),
);

export function streetOf(part: StreetPart): Street | undefined {
  return streetsByPart.get(keyOf(part));
}

/** Odd on the left, even on the right; houses behind another one share its number. */
export function numberOf(house: House): string {
  const { street, plot, isRight, behind } = house;
  const place = (street.cell - (streetOf(street)?.start ?? street.cell)) * PLOTS + plot;
  const isAnnexe = chance(...plotOf(house), 8) < 0.1;
  return `${2 * place + (isRight ? 2 : 1)}${behind ? `к${behind + 1}` : ''}${isAnnexe ? 'с1' : ''}`;
}

export function* housesOf({ parts }: Street): Generator<House> {
  for (const street of parts) {
    for (let plot = 0; plot < PLOTS; plot++) {
      for (const isRight of [false, true]) {
        for (let behind = 0; behind < PLOTS / 2; behind++) {
          const house = houseOn(...plotOf({ street, plot, isRight, behind }));
          // A plot at a corner may belong to the other street.
          if (house?.street.isColumn === street.isColumn && house.isRight === isRight) yield house;
        }
      }
    }
  }
}
