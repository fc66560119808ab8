/*
 * Builds a two-tone card whose colours, tariff steps and level picture depend on the customer's
 * group. The ladder of tariffs is made once per instance, and view looks the group up in it on
 * each call. Customers and guests share the title strip; balance and status are for customers
 * only.
 */
import { Component } from '@angular/core';
import { CardBlockBase } from '../card-block.base';
import { type CardData, type CardView, type CardZone, codePicture } from '../card-view';
import { CardViewComponent } from '../card-view.component';

const dark = '#1d1e22';
const colors: Partial<Record<string, string>> = { '3% Карта': '#eb7d1c', '4% Карта': '#a7c942' };
const picture = (file: string): CardZone => ({ lines: [[{ image: { file, width: 240, height: 240 } }]] });

@Component({
  selector: 'block-card-brenlowe',
  imports: [CardViewComponent],
  template: '<app-card-view [card]="this" />',
})
export class BrenloweCardBlock extends CardBlockBase {
  readonly langData = {
    bonuses: 'Бонусы',
    status: 'Статус',
    cardTitle: 'Карта любимого гостя',
    card: 'Карта',
    statusNumber2: '2%',
    statusNumber3: '3%',
    statusNumber4: '4%',
    visitStep1: '6-10 визитов',
    visitStep2: 'от 11 визитов',
  };
  /**
   * Needs langData to be set first, as tariffs reads it.
   */
  private readonly ladder = this.tariffs();
  readonly view = ({ group }: CardData): CardView => {
    const color = colors[group] ?? '#F5FF6C';
    // A group outside the ladder keeps the status label, but gets no steps and an empty zone in
    // place of the picture.
    const { steps = [], level = {} } = this.ladder[group] ?? {};
    const strip: CardZone = {
      box: 'framed',
      rows: [[{ lines: [[{ title: this.langData.cardTitle }]] }, codePicture]],
    };
    const balance: CardZone = {
      lines: [[{ label: this.langData.bonuses }], [{ icon: 'app-icon-paw' }, { value: 'balance_total' }]],
    };
    const status: CardZone = {
      rows: [[{ lines: [[{ label: this.langData.status }]] }], ...steps.map((step) => [step])],
    };
    // The inner box swaps ground and ink: for '3% Карта' the outer one is #1d1e22 with #eb7d1c on
    // it, the inner one the reverse.
    return {
      tap: 'code',
      box: { ground: dark, ink: color },
      rows: [[strip], [{ box: { ground: color, ink: dark }, rows: [[balance], [status, level]] }]],
      guest: { box: { ground: dark, ink: color }, rows: [[strip]] },
    };
  };

  private tariffs(): Partial<Record<string, { steps: CardZone[]; level: CardZone }>> {
    const { card, statusNumber2, statusNumber3, statusNumber4, visitStep1, visitStep2 } = this.langData;
    // The share is wrapped in a function because a plain string is read as the name of a data
    // field, and '2%' would come out empty.
    const tariff = (share: string): CardZone => ({
      lines: [[{ value: () => share }, { label: ` ${card}` }]],
    });
    const next = (share: string, condition: string): CardZone => ({
      quiet: 0.4,
      lines: [[{ label: `${share} ${card}\n${condition}` }]],
    });
    const top: CardZone = {
      quiet: 0.4,
      lines: [[{ label: 'У вас максимальный тариф,\nрады видеть вас каждый день\nв нашем парке' }]],
    };
    // Keys must equal the group name exactly. '2% Карта' gets its own step at full strength, then
    // '3% Карта' with '6-10 визитов', faded to 0.4.
    return {
      '2% Карта': {
        steps: [tariff(statusNumber2), next(statusNumber3, visitStep1)],
        level: picture('first_level'),
      },
      '3% Карта': {
        steps: [tariff(statusNumber3), next(statusNumber4, visitStep2)],
        level: picture('second_level'),
      },
      '4% Карта': { steps: [tariff(statusNumber4), top], level: picture('third_level') },
    };
  }
}
