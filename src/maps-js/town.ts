import type { MapCoordinates } from '../app/order-options/maps/maps-script';
import type { House, StreetPart } from './plan';

/** An address as geocoders tell it. */
export interface TownAddress {
  at: MapCoordinates;
  /** From the country down to the house. */
  line: string;
  city: string;
  street: string;
  /** Empty for a whole street. */
  house: string;
}

/** What a host page whose customers live somewhere adds to the drawn map. */
export interface Town {
  readonly cities: readonly { name: string; at: MapCoordinates }[];
  nameOf(street: StreetPart): string | undefined;
  numberOf(house: House): string | undefined;
  findAt(place: MapCoordinates): TownAddress | undefined;
  findByText(text: string): TownAddress | undefined;
  /** Addresses that begin with what has been typed so far. */
  suggest(text: string): string[];
}
