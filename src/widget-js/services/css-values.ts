import type { Border, TextStyle, WidgetElementProps } from '../records/element-props';

/** Values of styles from those of a widget's record. */
export const px = (length: number) => `${length}px`;

export const borderStyle = ({ size, color }: Border) => `${size}px solid ${color}`;

export const shadowStyle = (shadow: WidgetElementProps['boxShadow']) =>
  shadow
    ? [shadow.offsetX, shadow.offsetY, shadow.blurRadius, shadow.spreadRadius]
        .map(px)
        .concat(shadow.color)
        .join(' ')
    : 'none';

/** The address of a picture. Nothing in it can end it early. */
export const cssUrl = (address: string) => `url("${address.replace(/["\\\s]/g, encodeURIComponent)}")`;

export const fontStyle = ({ fontFamily, fontSize, fontWeight }: TextStyle) => ({
  fontFamily,
  fontSize: px(fontSize),
  fontWeight,
});
