/**
 * In how many lines a text stands, told by the widths of its single signs. Rather one too many than one too few: in
 * words, letters stand closer together than alone.
 */
export function countLines(text: string, width: number, widthOf: (sign: string) => number): number {
  let lines = 1;
  let used = 0;
  // Lines also end behind a hyphen.
  const words = text
    .trim()
    .replaceAll('-', '- ')
    .split(/[\t\n\r ]+/);
  for (const word of words) {
    const length = Array.from(word, widthOf).reduce((sum, sign) => sum + sign, 0);
    if (used && used + length > width) {
      lines++;
      used = 0;
    }
    // Longer than a line, it is broken anywhere.
    const further = Math.max(Math.ceil(length / width) - 1, 0);
    lines += further;
    used += length - further * width + widthOf(' ');
  }
  return lines;
}
