import { coffee } from '../organizations/coffee.ts';

const { accent, onAccent, text, surface, page } = coffee.brand;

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
