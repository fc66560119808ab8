import { Component, input } from '@angular/core';
import { CardBrandComponent } from '../card-brand/card-brand.component';

/**
 * A saved bank card among others that can pay:
 *
 *     <button type="button" app-card-choice [cardType]="card.card_type" [isChosen]="…">2200 11…</button>
 */
@Component({
  selector: 'button[app-card-choice]',
  imports: [CardBrandComponent],
  template: `
    <app-card-brand [cardType]="cardType()" />
    <span class="row-text"><ng-content /></span>
    <i class="mark"></i>
  `,
  styles: `
    .row-text {
      font-variant-numeric: tabular-nums;
    }
  `,
  host: { class: 'row choice', role: 'radio', '[attr.aria-checked]': 'isChosen()' },
})
export class CardChoiceComponent {
  readonly cardType = input<string>();
  readonly isChosen = input(false);
}
