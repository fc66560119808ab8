/** Tells whether light shapes show better on this colour. What cannot be read counts as black. */
export function isDarkColor(color: string): boolean {
  const [red, green, blue] = channels(color);
  return 0.299 * red + 0.587 * green + 0.114 * blue < 128;
}

function channels(color: string): number[] {
  if (color.startsWith('#')) {
    const digits = color.slice(1).replace(/^(.)(.)(.)$/, '$1$1$2$2$3$3');
    return /^[\da-f]{6}$/i.test(digits)
      ? [0, 2, 4].map((start) => parseInt(digits.slice(start, start + 2), 16))
      : [0, 0, 0];
  }
  const numbers = /rgb\(\s*(\d+)\s*,\s*(\d+)\s*,\s*(\d+)\s*\)/.exec(color);
  return numbers ? numbers.slice(1).map(Number) : [0, 0, 0];
}
