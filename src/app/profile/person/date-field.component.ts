/*
 * Shows a date as a button and opens a wheel in a modal to change it. The chosen date goes out as
 * an event, and the button shows it once the parent has passed it back in as the value. Turning
 * the wheel alone changes nothing outside; only the select button emits.
 */
import { DatePipe } from '@angular/common';
import { Component, input, output, signal } from '@angular/core';
import { IonDatetime } from '@ionic/angular/ion-datetime';
import { IonModal } from '@ionic/angular/ion-modal';
import { VarTextPipe } from '../../core/texts/var-text.pipe';

/** A date that the customer turns up on a wheel above the form. All dates are written YYYY-MM-DD. */
@Component({
  selector: 'app-date-field',
  imports: [DatePipe, IonDatetime, IonModal, VarTextPipe],
  template: `
    <button type="button" class="field pick" [attr.aria-invalid]="!!error()" (click)="isOpen.set(true)">
      <span>{{ label() }}</span>
      @if (value(); as date) {
        {{ date | date: 'dd.MM.yyyy' }}
      } @else {
        <span class="placeholder">{{ placeholder() }}</span>
      }
    </button>
    @if (error()) {
      <p class="field-error">{{ error() }}</p>
    }
    <ion-modal
      class="modal-custom-date-wheel"
      [attr.aria-label]="label()"
      [isOpen]="isOpen()"
      (didDismiss)="isOpen.set(false)"
    >
      <ng-template>
        <ion-datetime
          #wheel
          presentation="date"
          size="cover"
          [preferWheel]="true"
          [firstDayOfWeek]="1"
          [locale]="'global.locale' | var_text"
          [min]="min()"
          [max]="max()"
          [value]="value() || max()"
        />
        <footer>
          <button type="button" class="button" (click)="isOpen.set(false)">
            {{ 'global.cancelLabel' | var_text }}
          </button>
          <button type="button" class="button button-main" (click)="choose(wheel.value)">
            {{ 'global.selectLabel' | var_text }}
          </button>
        </footer>
      </ng-template>
    </ion-modal>
  `,
  styleUrl: './date-field.component.scss',
})
export class DateFieldComponent {
  readonly label = input.required<string>();
  readonly placeholder = input.required<string>();
  /**
   * Both bounds go to the wheel. The upper one is also where it starts while there is no value, so
   * selecting without turning then gives the upper bound.
   */
  readonly min = input.required<string>();
  readonly max = input.required<string>();
  /**
   * Empty means that no date is chosen yet: the button then shows the placeholder.
   */
  readonly value = input('');
  /** Why the date is wrong; nothing while it is right. */
  readonly error = input<string>();
  readonly selectDateEvent = output<string>();
  /**
   * Also set back when the modal is dismissed in another way. If it stayed true, the next tap
   * would change nothing and the wheel would not open again.
   */
  protected readonly isOpen = signal(false);

  /**
   * Closes the modal and emits the day alone: "2008-03-05T00:00:00" becomes "2008-03-05", and a
   * value without a time passes unchanged.
   */
  protected choose(dateTime?: string | string[] | null): void {
    this.isOpen.set(false);
    // The wheel adds the time of day to what was turned.
    this.selectDateEvent.emit(String(dateTime).split('T')[0]);
  }
}
