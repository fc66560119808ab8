import { Component, input } from '@angular/core';

/**
 * One of several things, where choosing one is what the whole sheet is for:
 *
 *     <div role="radiogroup" aria-label="Город">
 *       <button type="button" app-choice [isChosen]="city.id === $cityId()" (click)="…">{{ city.name }}</button>…
 *
 * In front may stand an icon, or the brand of a bank card.
 */
@Component({
  selector: 'button[app-choice]',
  template: `
    @if (icon()) {
      <span class="app-icon app-icon-{{ icon() }}" aria-hidden="true"></span>
    }
    <ng-content select="app-card-brand" />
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
export class ChoiceComponent {
  readonly isChosen = input(false);
  readonly icon = input('');
}
