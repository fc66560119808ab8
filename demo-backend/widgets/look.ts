import type { Food } from '../pictures/food.ts';
import { type PictureKind, pictureAddress } from '../pictures/picture.ts';
import { coffee } from '../organizations/coffee.ts';

const { accent, onAccent, text, surface, page, picture } = coffee.brand;

/** The café's colours, with the tones between them that a drawing needs. */
export const colors = {
  accent,
  onAccent,
  /** Under the finger. */
  pressed: '#86330f',
  text,
  muted: '#75635b',
  surface,
  /** Behind fields and quiet buttons. */
  fill: '#f5efea',
  pressedFill: '#eae1da',
  line: '#ddd2ca',
  page,
  /** Where a picture is still on its way. */
  picture: picture[1],
  danger: '#cd2738',
  star: '#c98300',
  clear: 'transparent',
};

/** Faces are named one by one, each with its own weight. */
export const faces = {
  regular: { fontFamily: 'Roboto', fontWeight: 400 },
  medium: { fontFamily: 'Roboto Medium', fontWeight: 500 },
  bold: { fontFamily: 'Roboto Bold', fontWeight: 700 },
  lobster: { fontFamily: 'Lobster', fontWeight: 400 },
} as const;

/** Drawn twice as large, for phones that show more than one point in a pixel. All have the same light. */
export function drawPicture(
  kind: PictureKind,
  width: number,
  height: number,
  food: Food,
  title = '',
): string {
  const [from, to] = picture.map((color) => color.slice(1));
  return pictureAddress(kind, { width: 2 * width, height: 2 * height, from, to, food, title });
}
