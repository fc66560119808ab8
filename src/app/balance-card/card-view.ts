import type { PhoneForm } from './card-values';
import type { CustomerBalances, MainPageData } from '../state/main-page/main-page.records';

/** The main page's data, with an empty text for what is unknown of the customer. */
export interface CardData extends MainPageData {
  name: string;
  phone: string;
  group: string;
}

/** What a tap leads to. */
export type CardTap = 'login' | 'profile' | 'orders' | 'code';

type Balance = Exclude<keyof CustomerBalances, 'next_expire'>;

/** A value of the customer by its name, or what the brand makes of his data. */
export type CardValue = Balance | 'name' | PhoneForm | 'group' | ((data: CardData) => string | number);

/** A file of the brand's own. Its size is that on a card 1242 pixels wide, and goes along with the card. */
export interface BrandImage {
  file: string;
  width: number;
  height: number;
}

/** One of these, how its letters are written, and the icon in a button. */
export interface CardPart {
  label?: string;
  /** Words that are as large as a value. */
  title?: string;
  value?: CardValue;
  /** A phone that looks like a button. */
  isButton?: true;
  /** A text of the customer's that may bring markup along. Stays on one line. */
  markup?: string;
  /** Class of the icon sheet, or "arrow". */
  icon?: string;
  /** An icon as high as the largest number. */
  large?: true;
  image?: BrandImage;
  /** Looks like a button. What a tap does is said by the zone around it. */
  button?: string;
  letters?: 'uppercase' | 'lowercase' | 'capitalize';
}

/**
 * What a piece of the card lies on: the brand's colour, the ground of all other cards of the app, or colours that the
 * brand has fixed, where the ground may be anything that CSS knows as a background. "none" is for a card that is made
 * of several boxes.
 */
export type CardBox = 'accent' | 'light' | 'framed' | 'none' | { ground: string; ink: string };

/** A piece of the card: short lines of its own, or rows of smaller pieces. */
export interface CardZone {
  /** Makes it one button, so that nothing in it can lead elsewhere. */
  tap?: CardTap;
  /** What the button is called where its picture says it. */
  name?: string;
  /** Key of the card's fitted pictures. */
  picture?: string;
  /** Gives it a ground of its own. The whole card has the brand's colour unless it says otherwise. */
  box?: CardBox;
  /** Leaves the middle to the picture, and everything else stands at the foot. */
  low?: boolean;
  /** Draws a line between the rows. */
  ruled?: boolean;
  /** Where its words stand. In a row the first piece has them at the left, the last at the right, others centred. */
  side?: 'start' | 'center' | 'end';
  /** Which of its lines holds the value, to stand level with the numbers beside it. Labels and values take turns. */
  valueLine?: 'only' | 'first' | 'second';
  /** What a picture takes of its row, unless it has a width: an equal share, as words do, or nearly half the card. */
  room?: 'share' | 'half';
  /** A square that holds nothing but an icon. */
  sign?: boolean;
  /** Begins at the top of its row rather than in the middle, as pieces with a value line do beside a number. */
  top?: boolean;
  /** Its row stands at the foot of the card, whatever is above. */
  foot?: boolean;
  /** Something still to come, in the colour of notes, or faded to so much of its own. */
  quiet?: boolean | number;
  lines?: CardPart[][];
  /** A row without anything to show takes no room. */
  rows?: CardZone[][];
}

interface CardFace extends CardZone {
  /** Takes no part in the tap above it. At the card's edge it lies over the middle, or all across, or comes from under. */
  below?: CardZone & { edge?: 'over' | 'across' | 'under' };
}

/** Everything that a brand's card shows. */
export interface CardView extends CardFace {
  /** What a guest sees; a tap lets him log in. Without it, the card's picture `auth_block` invites him to. */
  guest?: Omit<CardFace, 'tap'>;
}

/** The brand's sign. */
export const logo: CardZone = { lines: [[{ image: { file: 'logo', width: 240, height: 240 } }]] };

/** A value under the words that say what it is. */
export const over = (label: string, value: CardValue): CardZone => ({
  valueLine: 'second',
  lines: [[{ label }], [{ value }]],
});

/** A value above the words that say what it is. */
export const under = (label: string, value: CardValue): CardZone => ({
  valueLine: 'first',
  lines: [[{ value }], [{ label }]],
});

/** A value after the words that say what it is. */
export const beside = (label: string, value: CardValue): CardPart[] => [{ label: `${label} ` }, { value }];

/** A value of a table: its label at one side, the value at the other. */
export const across = (label: CardPart[], value: CardPart[]): CardZone[] => [
  { lines: [label] },
  { lines: [value] },
];

/** Says that a tap on the card brings the code for the till. */
export const codePicture: CardZone = { sign: true, lines: [[{ icon: 'app-icon-qr_2' }]] };

/** The square that opens the code for the till. */
export const codeSign: CardZone = { ...codePicture, tap: 'code' };
