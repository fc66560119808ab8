import type { CustomerBalances, MainPageData } from '../state/main-page/main-page.records';

/** What a tap leads to. */
export type CardTap = 'login' | 'profile' | 'code';

type Balance = Exclude<keyof CustomerBalances, 'next_expire'>;

/** A value of the customer by its name, or what the brand makes of his data. */
export type CardValue = Balance | 'name' | 'phone' | 'group' | ((data: MainPageData) => string | number);

/** A file of the brand's own. Its size is that on a card 1242 pixels wide, and goes along with the card. */
export interface BrandImage {
  file: string;
  width: number;
  height: number;
}

/** Exactly one of these. */
export interface CardPart {
  label?: string;
  value?: CardValue;
  /** Class of the icon sheet, or "arrow". */
  icon?: string;
  image?: BrandImage;
  /** Looks like a button. What a tap does is said by the zone around it. */
  button?: string;
}

/** A piece of the card: short lines of its own, or rows of smaller pieces. */
export interface CardZone {
  /** Makes it one button, so that nothing in it can lead elsewhere. */
  tap?: CardTap;
  /** Key of the card's fitted pictures. */
  picture?: string;
  lines?: CardPart[][];
  /** A row without anything to show takes no room. */
  rows?: CardZone[][];
}

/** Everything that a brand's card shows. */
export interface CardView extends CardZone {
  /** Stands on the lower edge and takes no part in the tap above it. */
  below?: CardZone;
  /** What a guest sees; a tap lets him log in. Mostly it is a picture that invites him to. */
  guest?: Omit<CardView, 'guest' | 'tap'>;
}

export const logo: CardZone = { lines: [[{ image: { file: 'logo', width: 240, height: 240 } }]] };

/** A value under the words that say what it is. */
export const over = (label: string, value: CardValue): CardZone => ({ lines: [[{ label }], [{ value }]] });

/** A value after the words that say what it is. */
export const beside = (label: string, value: CardValue): CardPart[] => [{ label: `${label} ` }, { value }];
