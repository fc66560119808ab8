// Made once: that takes longer than writing a whole menu with it.
const sums = new Intl.NumberFormat('ru-RU', {
  minimumFractionDigits: 2,
  maximumFractionDigits: 2,
  trailingZeroDisplay: 'stripIfInteger',
});
const quantities = new Intl.NumberFormat('ru-RU', { maximumFractionDigits: 3 });

/** Money or bonuses without their unit: "1 290" or, with kopecks, "1 290,50". */
export function numberText(number: number | string | null | undefined): string {
  return sums.format(Number(number ?? 0)).replace('-', '−');
}

/** How many or how much of something: "2", or "0,5" of a kilogram. */
export function quantityText(quantity: number | string): string {
  return quantities.format(Number(quantity));
}

/** The form of a word that follows a number: "1 балл", "2 балла", "5 баллов". */
export function num2str(count: number, [one, few, many]: readonly [string, string, string]): string {
  const lastTwo = Math.abs(count) % 100;
  const last = lastTwo % 10;
  if (lastTwo > 10 && lastTwo < 20) return many;
  if (last > 1 && last < 5) return few;
  return last === 1 ? one : many;
}
