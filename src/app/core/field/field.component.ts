/*
 * Wraps a control handed in as content in a label and shows the error below it. After rendering,
 * an effect copies both states onto the control as ARIA attributes; goToFault finds the first
 * wrong field by its aria-invalid.
 */
import { Component, ElementRef, afterRenderEffect, inject, input } from '@angular/core';

/**
 * Shared by the whole module, so each field gets an id of its own: field-error-1, then
 * field-error-2.
 */
let fieldCount = 0;

/**
 * A field to fill in, with the reason below it when it is wrong:
 *
 *     <app-field label="Улица" [error]="streetError()"><input type="text" … /></app-field>
 */
@Component({
  selector: 'app-field',
  template: `
    <!-- eslint-disable-next-line @angular-eslint/template/label-has-associated-control -- it is handed in -->
    <label class="field">
      <span
        >{{ label() }}
        @if (isRequired()) {
          <span aria-hidden="true">*</span>
        }
      </span>
      <ng-content />
    </label>
    @if (error()) {
      <p class="field-error" [id]="errorId">{{ error() }}</p>
    }
  `,
  styles: ':host { display: block }',
})
export class FieldComponent {
  readonly label = input.required<string>();
  readonly isRequired = input(false);
  /** Nothing while the field is right. */
  readonly error = input<string>();
  protected readonly errorId = `field-error-${++fieldCount}`;

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    afterRenderEffect(() => {
      const control = host.querySelector('input, select, textarea');
      control?.setAttribute('aria-invalid', String(!!this.error()));
      control?.setAttribute('aria-required', String(this.isRequired()));
      // The paragraph with this id exists only while there is an error, so the reference goes when
      // it does.
      if (this.error()) control?.setAttribute('aria-describedby', this.errorId);
      else control?.removeAttribute('aria-describedby');
    });
  }
}
