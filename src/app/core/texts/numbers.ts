/**
 * Money or bonuses without their unit: "1 290" or, with kopecks, "1 290,5". By hand: the browser's own formatter takes as
 * long to set up as the whole first script to run, and every start would pay for it.
 */
export function numberText(number: number | string | null | undefined): string {
  const value = Number(number ?? 0);
  if (isNaN(value)) return '–';
  // Moves the point in the text: multiplied, 1.005 would become a little less than 100.5 and be rounded down.
  const hundredths = Math.round(Number(`${Math.abs(value).toFixed(6)}e2`));
  const text = String(hundredths).padStart(3, '0');
  const whole = text.slice(0, -2).replace(/\B(?=(?:\d{3})+$)/g, '\u00a0');
  const fraction = text.slice(-2).replace(/0+$/, '');
  return `${value < 0 && hundredths ? '−' : ''}${whole}${fraction && `,${fraction}`}`;
}

/** How many or how much of something: "2", or "0.5" of a kilogram. */
export function quantityText(quantity: number | string): string {
  return String(Number(Number(quantity).toFixed(3)));
}

/** The form of a word that follows a number: "1 балл", "2 балла", "5 баллов". */
export function num2str(count: number, [one, few, many]: readonly [string, string, string]): string {
  const lastTwo = Math.abs(count) % 100;
  const last = lastTwo % 10;
  if (lastTwo > 10 && lastTwo < 20) return many;
  if (last > 1 && last < 5) return few;
  return last === 1 ? one : many;
}
