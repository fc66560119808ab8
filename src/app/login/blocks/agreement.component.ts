/*
 * Shows a sentence and a link, and passes the raw click event up without cancelling it, so the
 * parent has to call preventDefault or the browser follows the "#" address.
 */
import { Component, output } from '@angular/core';
import { VarTextPipe } from '../../core/texts/var-text.pipe';

/** Says what going on means, with a link to the terms. */
@Component({
  selector: 'app-agreement',
  imports: [VarTextPipe],
  template: `
    {{ 'modal.login.agreement.message' | var_text }}
    <a href="#" (click)="showAgreementEvent.emit($event)">{{ 'modal.login.agreement.link' | var_text }}</a>
  `,
  styles: `
    :host {
      display: block;
      color: var(--color-text-muted);
      font-size: var(--text-s);
    }
  `,
})
export class AgreementComponent {
  readonly showAgreementEvent = output<Event>();
}
