import { Component, inject, input, output } from '@angular/core';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { NavigationService } from '../../core/navigation/navigation.service';

/** A consent with a link to the text that the customer agrees to. */
@Component({
  selector: 'app-agreement-checkbox',
  imports: [IonCheckbox],
  template: `
    <ion-checkbox
      [checked]="agreementValue()"
      [aria-label]="title()"
      (ionChange)="agreementSelectEvent.emit($event.detail.checked)"
    />
    <a href="#" (click)="showText($event)">{{ title() }}</a>
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      gap: var(--space-12);
      min-height: var(--touch);
      font-size: var(--text-s);
    }
  `,
})
export class AgreementCheckboxComponent {
  readonly title = input.required<string>();
  readonly agreementValue = input.required<boolean>();
  readonly agreementTextPath = input.required<string>();
  readonly agreementSelectEvent = output<boolean>();
  private readonly navigation = inject(NavigationService);

  protected showText(event: Event): void {
    event.preventDefault();
    void this.navigation.openAgreementTextModal({ agreementTextPath: this.agreementTextPath() });
  }
}
