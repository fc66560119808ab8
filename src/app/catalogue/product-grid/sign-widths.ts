const fonts = new Map<string, (sign: string) => number>();

/** How wide single signs are in the font of an element. Thousands of names consist of the same few. */
export function signWidths({
  fontWeight,
  fontSize,
  fontFamily,
}: CSSStyleDeclaration): (sign: string) => number {
  const font = `${fontWeight} ${fontSize} ${fontFamily}`;
  const known = fonts.get(font);
  if (known) return known;
  const canvas = document.createElement('canvas').getContext('2d')!;
  canvas.font = font;
  const widths = new Map<string, number>();
  const widthOf = (sign: string) => {
    const width = widths.get(sign) ?? canvas.measureText(sign).width;
    widths.set(sign, width);
    return width;
  };
  fonts.set(font, widthOf);
  return widthOf;
}
