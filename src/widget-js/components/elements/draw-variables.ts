/*
 * Fills the labels in a text with values drawn at random. Each variable first yields pairs of
 * label and value, then the pairs are replaced in the text one after another.
 */
import { ArbitraryTextVariable } from '../../enums/arbitrary-text-variable';
import type { TextVariable } from '../../records/display-props';

const drawOne = <Entry>(list: Entry[]): Entry | undefined => list[Math.floor(Math.random() * list.length)];
/**
 * The upper end is left out: from 1 to 4 gives 1, 2 or 3.
 */
const drawNumber = (from: number, to: number) => Math.floor(from + Math.random() * (to - from));

/** What each label of a variable stands for this time. */
function drawValues(variable: TextVariable): [label: string, value: string][] {
  const { label, type } = variable;
  if (type === ArbitraryTextVariable.OTHER) return [[label, drawOne(variable.variables)?.value ?? '']];
  if (type === ArbitraryTextVariable.INTEGER) {
    // A range without an end stands for its first number; an empty list gives an empty text.
    const [from, to] = drawOne(variable.variables)?.value ?? [];
    return [[label, String((to === undefined ? from : drawNumber(from, to)) ?? '')]];
  }
  const product = drawOne(variable.variables)?.value;
  if (!product) return [];
  const { productName, price, priceFrom, priceTo = priceFrom } = product;
  // One label holds two, parted by a space: the first for the name, the second for the price.
  const [nameLabel, priceLabel] = label.split(' ');
  const sum = priceFrom === undefined ? price : drawNumber(priceFrom, priceTo!);
  return [
    [nameLabel, productName],
    [priceLabel, String(sum)],
  ];
}

/** Puts into a text what is drawn by lot each time that it is shown. */
export function drawVariables(text: string, variables: TextVariable[]): string {
  // An empty label is skipped, since it would match between all characters. The value comes from a
  // function because `$` has a special meaning in a replacement string.
  return variables
    .flatMap(drawValues)
    .reduce((filled, [label, value]) => (label ? filled.replaceAll(label, () => value) : filled), text);
}
