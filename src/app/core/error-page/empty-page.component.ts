import { Component, input, output } from '@angular/core';

/** Says that a page has nothing to show yet, and leads to where that begins. */
@Component({
  selector: 'app-empty-page',
  template: `
    <span class="app-icon app-icon-{{ icon() }}" aria-hidden="true"></span>
    <h2>{{ heading() }}</h2>
    <button type="button" class="button button-main" (click)="nextStepEvent.emit()">{{ nextStep() }}</button>
  `,
  host: { class: 'empty-state' },
})
export class EmptyPageComponent {
  readonly icon = input.required<string>();
  readonly heading = input.required<string>();
  readonly nextStep = input.required<string>();
  readonly nextStepEvent = output<void>();
}
