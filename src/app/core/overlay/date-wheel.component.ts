import { CUSTOM_ELEMENTS_SCHEMA, Component, inject, input, output } from '@angular/core';
import { defineCustomElement } from '@ionic/core/components/ion-datetime.js';
import { OrgService } from '../org/org.service';
import { VarTextPipe } from '../texts/var-text.pipe';

// The toolkit's own component for it would bring the framework's forms into the start's script.
defineCustomElement();

/** Turns up a date. */
@Component({
  selector: 'app-date-wheel',
  imports: [VarTextPipe],
  schemas: [CUSTOM_ELEMENTS_SCHEMA],
  template: `
    <ion-datetime
      [class.date-time-vaskeline]="isVaskeline && registrationMark()"
      [attr.data-qa-registration-page]="registrationMark()"
      size="cover"
      [preferWheel]="true"
      [firstDayOfWeek]="1"
      [locale]="'global.locale' | var_text"
      presentation="date"
      [min]="min()"
      [max]="max()"
      [isDateEnabled]="isDateEnabled()"
      [value]="value()"
      (ionChange)="turnEvent.emit('' + $event.detail.value)"
    ></ion-datetime>
  `,
  styleUrl: './date-wheel.component.scss',
})
export class DateWheelComponent {
  /** YYYY-MM-DD, as the others. */
  readonly value = input<string>();
  readonly min = input<string>();
  readonly max = input<string>();
  readonly isDateEnabled = input<(date: string) => boolean>();
  /** By which outside tools find the wheel of the registration. */
  readonly registrationMark = input<string>();
  readonly turnEvent = output<string>();
  protected readonly isVaskeline = inject(OrgService).isVaskeline;
}
