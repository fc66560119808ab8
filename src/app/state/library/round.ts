/** For money and weights: 0.1 + 0.2 gives 0.3, and 13.605 gives 13.61 although binary fractions hold it as less. */
export function roundToHundredths(value: number): number {
  return Math.round(Number((value * 100).toPrecision(12))) / 100;
}
