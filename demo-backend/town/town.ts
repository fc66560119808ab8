import { type House, PLOT_LEVEL, type StreetPart, fromPlan, houseOn, plotOf, toPlan } from './plan.ts';
import { fromWorld, toWorld } from './projection.ts';
import type { DeliveryAddress } from '../../src/app/core/api/records/sale-point';
import type { MapCoordinates } from '../../src/app/order-options/maps/maps-script';
import { cities } from './cities.ts';
import { type Street, housesOf, numberOf, streetOf, streets } from './streets.ts';

const SIZE = 2 ** PLOT_LEVEL;
/** Distance to the nearest house, in plots of some 40 m, beyond which there is no address. */
const REACH = 6;
const SUGGESTIONS = 7;

/** An address as geocoders tell it. */
interface TownAddress {
  at: MapCoordinates;
  /** From the country down to the house. */
  line: string;
  city: string;
  street: string;
  /** Empty for a whole street. */
  house: string;
}

/** The town in which the demo's customers live. The map draws it, and the backend delivers in it. */
export const town = {
  cities,
  nameOf: (part: StreetPart) => streetOf(part)?.name,
  numberOf: (house: House) => streetOf(house.street) && numberOf(house),
  findAt,
  findByText,
  suggest,
};

/** Finds the house of a saved address, or the middle of its city when the town has no such street. */
export function locate(address: DeliveryAddress): MapCoordinates | undefined {
  const { city = '', street = '', house = '', bld, str } = address;
  const known = cities.find(({ name }) => simplify(city).includes(simplify(name)));
  const number = `${house}${bld ? `к${bld}` : ''}${str ? `с${str}` : ''}`;
  return known && (findByText(`${known.name}, ${street}, ${number}`)?.at ?? known.at);
}

/** Where several cities share a name, the region has to be told. */
export function isAmbiguous(city: string): boolean {
  return cities.some(
    ({ name, region = '', isAmbiguous }) =>
      isAmbiguous && city.includes(name) && !simplify(city).includes(simplify(region)),
  );
}

function findAt(place: MapCoordinates): TownAddress | undefined {
  const { x, y } = toPlan(toWorld(place));
  const [column, row] = [x * SIZE, y * SIZE];
  let nearest: House | undefined;
  let shortest = REACH;
  for (let i = Math.floor(column) - REACH; i <= column + REACH; i++) {
    for (let j = Math.floor(row) - REACH; j <= row + REACH; j++) {
      const distance = Math.hypot(i + 0.5 - column, j + 0.5 - row);
      const house = distance < shortest && houseOn(i, j);
      if (!house || !streetOf(house.street)) continue;
      nearest = house;
      shortest = distance;
    }
  }
  return nearest && addressOf(nearest);
}

/** A house that doesn't exist leads to the one whose number is nearest. */
function findByText(text: string): TownAddress | undefined {
  const { street, number } = read(text);
  if (!street) return undefined;
  const houses = [...housesOf(street)];
  const exact = houses.find((house) => numberOf(house) === number);
  const wanted = parseInt(number, 10) || 1;
  const distance = (house: House) => Math.abs(parseInt(numberOf(house), 10) - wanted);
  const house = exact ?? houses.sort((a, b) => distance(a) - distance(b)).at(0);
  return house && addressOf(house);
}

/** Addresses that begin with what has been typed so far. */
function suggest(text: string): string[] {
  const { city, rest } = readCity(text);
  const [, name = '', number = ''] = /^(\D*)(.*)$/.exec(rest) ?? [];
  const typed = name.trim();
  if (!typed) return [];
  const found = streets.filter(
    (street) => street.city === city && ` ${simplify(street.name)}`.includes(` ${typed}`),
  );
  const lines =
    number || found.length === 1
      ? found.flatMap((street) =>
          [...housesOf(street)]
            .map((house) => addressOf(house))
            .filter(({ house }) => house.startsWith(number))
            .map(({ line }) => line),
        )
      : found.map((street) => lineOf(street));
  return lines.slice(0, SUGGESTIONS);
}

function addressOf(house: House): TownAddress {
  const street = streetOf(house.street)!;
  const number = numberOf(house);
  const [column, row] = plotOf(house);
  return {
    at: fromWorld(fromPlan({ x: (column + 0.5) / SIZE, y: (row + 0.5) / SIZE })),
    line: `${lineOf(street)}, ${number}`,
    city: street.city.name,
    street: street.name,
    house: number,
  };
}

function lineOf({ city, name }: Street): string {
  return ['Россия', city.region, city.name, name].filter(Boolean).join(', ');
}

function read(text: string): { street?: Street; number: string } {
  const { city, rest } = readCity(text);
  const [street] = streets
    .filter((entry) => entry.city === city && ` ${rest} `.includes(` ${simplify(entry.name)} `))
    .sort((a, b) => b.name.length - a.name.length);
  const number = street && rest.slice(rest.indexOf(simplify(street.name)) + street.name.length).trim();
  return { street, number: number ?? '' };
}

/** Nobody names the city in which most of the demo's customers live. */
function readCity(text: string) {
  const words = simplify(text);
  const city = cities.find(({ name }) => words.includes(simplify(name)));
  const rest = city ? words.slice(words.indexOf(simplify(city.name)) + city.name.length) : words;
  return { city: city ?? cities[0], rest: rest.trim() };
}

function simplify(text: string): string {
  return text
    .toLowerCase()
    .replace(/ё/g, 'е')
    .replace(/[,.]/g, ' ')
    .replace(/(^|\s)(россия|улица|ул|дом|д)(?=\s)/g, ' ')
    .replace(/\s+/g, ' ')
    .trim();
}
