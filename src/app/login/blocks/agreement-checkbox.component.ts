/*
 * Draws a tick box beside a link, keeps neither the value nor the text itself, and hands each tick
 * or untick to the parent, which feeds the value back through agreementValue.
 */
import { Component, inject, input, output } from '@angular/core';
import { NavigationService } from '../../core/navigation/navigation.service';

/** A consent with a link to the text that the customer agrees to. */
@Component({
  selector: 'app-agreement-checkbox',
  template: `
    <input
      #box
      type="checkbox"
      [checked]="agreementValue()"
      [attr.aria-label]="title()"
      (change)="agreementSelectEvent.emit(box.checked)"
    />
    <a href="#" (click)="showText($event)">{{ title() }}</a>
  `,
  host: { class: 'check' },
})
export class AgreementCheckboxComponent {
  readonly title = input.required<string>();
  readonly agreementValue = input.required<boolean>();
  readonly agreementTextPath = input.required<string>();
  readonly agreementSelectEvent = output<boolean>();
  private readonly navigationService = inject(NavigationService);

  protected showText(event: Event): void {
    // The link's address is "#", so without this the browser would follow it while the dialog
    // opens.
    event.preventDefault();
    void this.navigationService.openAgreementTextModal({ agreementTextPath: this.agreementTextPath() });
  }
}
