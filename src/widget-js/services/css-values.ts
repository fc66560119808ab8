import type { Border, TextStyle } from '../records/element-props';

/** Values of styles from those of a widget's record. */
export const px = (length: number) => `${length}px`;

export const borderStyle = ({ size, color }: Border) => `${size}px solid ${color}`;

/** The address of a picture. Nothing in it can end it early. */
export const cssUrl = (address: string) => `url("${address.replace(/["\\\s]/g, encodeURIComponent)}")`;

export const fontStyle = ({ fontFamily, fontSize, fontWeight }: TextStyle) => ({
  // The name of a face may hold signs that a style would take for its own.
  fontFamily: `"${fontFamily.replace(/["\\]/g, '')}", system-ui, sans-serif`,
  fontSize: px(fontSize),
  fontWeight: String(fontWeight),
});
