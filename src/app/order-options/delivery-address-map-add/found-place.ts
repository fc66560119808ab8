import type { FoundAddress, MapCoordinates } from '../maps/maps-script';

/** What the map knows of a house, in the parts that the backend takes. */
export interface FoundPlace {
  coordinates: MapCoordinates | null;
  /** The whole line, from the country down to the house. */
  address: string;
  city: string;
  street: string;
  house: string;
  bld: string;
  str: string;
}

export const nowhere: FoundPlace = {
  coordinates: null,
  address: '',
  city: '',
  street: '',
  house: '',
  bld: '',
  str: '',
};

export function readFoundPlace(found: FoundAddress): FoundPlace {
  // House 12к3с1 is building 3 of number 12, and there part 1. Some numbers begin with such a letter themselves.
  const [, house = '', bld = '', str = ''] =
    /^(.[^кс]*)(?:к([^с]*))?(?:с(.*))?$/.exec(found.getPremiseNumber() ?? '') ?? [];
  return {
    coordinates: found.geometry.getCoordinates(),
    address: found.getAddressLine(),
    city: found.getLocalities().join(', '),
    street: found.getThoroughfare() ?? '',
    house,
    bld,
    str,
  };
}

/** Whether the text names city, street and house itself, so that the search has neither guessed nor changed any. */
export function isNamedBy(text: string, { city, street, house, bld, str }: FoundPlace): boolean {
  const words = wordsOf(text);
  const number = `${house}${bld && `к${bld}`}${str && `с${str}`}`;
  return [city, street, number].flatMap(wordsOf).every((word) => words.includes(word));
}

function wordsOf(text: string): string[] {
  const words =
    text
      .toLowerCase()
      .replaceAll('ё', 'е')
      .match(/[\p{L}\d/]+/gu) ?? [];
  return words.filter((word) => word !== 'улица');
}
