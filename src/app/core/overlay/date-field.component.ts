import { DatePipe } from '@angular/common';
import { Component, input, output, signal } from '@angular/core';
import { IonDatetime } from '@ionic/angular/ion-datetime';
import { IonModal } from '@ionic/angular/ion-modal';
import { VarTextPipe } from '../texts/var-text.pipe';
import { SheetComponent } from './sheet.component';

/**
 * A date or a time of day that the customer turns up on a wheel. Everything is written as the device's clock has it:
 * dates YYYY-MM-DD, times HH:MM. For a time the value and its bounds begin with a date, since both belong to a day.
 */
@Component({
  selector: 'app-date-field',
  imports: [DatePipe, IonDatetime, IonModal, SheetComponent, VarTextPipe],
  template: `
    <button type="button" class="field pick" [attr.aria-invalid]="!!error()" (click)="open()">
      <span>{{ label() }}</span>
      @if (value(); as date) {
        {{ text() || (date | date: 'dd.MM.yyyy') }}
      } @else {
        <span class="placeholder">{{ placeholder() }}</span>
      }
    </button>
    @if (error()) {
      <p class="field-error">{{ error() }}</p>
    }
    <ion-modal class="modal-sheet auto-height" [isOpen]="$isOpen()" (didDismiss)="$isOpen.set(false)">
      <ng-template>
        <app-sheet closeBy="none" [heading]="label()">
          <ion-datetime
            #wheel
            [attr.data-qa-registration-page]="registrationMark()"
            size="cover"
            hourCycle="h23"
            [preferWheel]="true"
            [firstDayOfWeek]="1"
            [locale]="'global.locale' | var_text"
            [presentation]="presentation()"
            [min]="min()"
            [max]="max()"
            [hourValues]="hours()"
            [minuteValues]="minutes()"
            [isDateEnabled]="isDateEnabled()"
            [value]="value() || max()"
          />
          <footer>
            <button type="button" class="button" (click)="$isOpen.set(false)">
              {{ 'global.cancelLabel' | var_text }}
            </button>
            <button type="button" class="button button-main" (click)="choose(wheel.value)">
              {{ 'global.selectLabel' | var_text }}
            </button>
          </footer>
        </app-sheet>
      </ng-template>
    </ion-modal>
  `,
  styleUrl: './date-field.component.scss',
})
export class DateFieldComponent {
  readonly label = input.required<string>();
  readonly placeholder = input('');
  readonly presentation = input<'date' | 'time'>('date');
  readonly min = input<string>();
  readonly max = input<string>();
  /** Two-digit numbers joined by commas; all of them without it. */
  readonly hours = input<string>();
  readonly minutes = input<string>();
  readonly isDateEnabled = input<(date: string) => boolean>();
  readonly value = input('');
  /** How the value reads, where the bare date is not enough. */
  readonly text = input('');
  /** Why the date is wrong; nothing while it is right. */
  readonly error = input<string>();
  /** By which outside tools find the wheel of the registration. */
  readonly registrationMark = input<string>();
  readonly selectDateEvent = output<string>();
  protected readonly $isOpen = signal(false);

  open(): void {
    this.$isOpen.set(true);
  }

  protected choose(dateTime?: string | string[] | null): void {
    this.$isOpen.set(false);
    // The wheel always tells both.
    const [date, time = ''] = String(dateTime).split('T');
    this.selectDateEvent.emit(this.presentation() === 'date' ? date : time.slice(0, 5));
  }
}
