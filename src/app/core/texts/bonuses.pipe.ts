import { Pipe, PipeTransform, inject } from '@angular/core';
import { num2str, numberText } from './numbers';
import { VariablesStateService } from './variables-state.service';

const words = ['бонус', 'бонуса', 'бонусов'] as const;
const wordsOfLimit = ['бонуса', 'бонусов', 'бонусов'] as const;

/** Puts a number of bonuses into a text in place of its placeholder, and "бонусов" behind it into the form that follows it. */
export function fillBonuses(text: string, amount: number): string {
  const forms = /(^|\s)до {{/i.test(text) ? wordsOfLimit : words;
  return text
    .replace(/(?<={{\w+}}\s*)бонусов/, num2str(amount, forms))
    .replace(/{{\w+}}/g, numberText(amount));
}

/** "21 бонус", "74 бонуса", or with the brand's own word under the key. */
@Pipe({ name: 'bonuses' })
export class BonusesPipe implements PipeTransform {
  private readonly variablesStateService = inject(VariablesStateService);

  transform(amount: number | string, wordKey = 'profile.balance.bonusesLabel'): string {
    return fillBonuses(`{{amount}}\u00a0${this.variablesStateService.getVariable(wordKey)}`, Number(amount));
  }
}
