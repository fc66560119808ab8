import { num2str, numberText } from './numbers';

const words = ['бонус', 'бонуса', 'бонусов'] as const;
const wordsOfLimit = ['бонуса', 'бонусов', 'бонусов'] as const;

/** Puts a number of bonuses into a text in place of its placeholder, and "бонусов" behind it into the form that follows it. */
export function fillBonuses(text: string, amount: number): string {
  const forms = /(^|\s)до {{/i.test(text) ? wordsOfLimit : words;
  return text
    .replace(/(?<={{\w+}}\s*)бонусов/, num2str(amount, forms))
    .replace(/{{\w+}}/g, numberText(amount));
}
