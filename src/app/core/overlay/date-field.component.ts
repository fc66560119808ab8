import { DatePipe } from '@angular/common';
import { Component, input, output, signal } from '@angular/core';
import { IonModal } from '@ionic/angular/ion-modal';
import { RequiredMarkComponent } from '../field/required-mark.component';
import { VarTextPipe } from '../texts/var-text.pipe';
import { DateWheelComponent } from './date-wheel.component';
import { SheetComponent } from './sheet.component';
import { TimeWheelComponent } from './time-wheel.component';

/** A date, or a time of day out of the given ones, that the customer turns up on a wheel. */
@Component({
  selector: 'app-date-field',
  imports: [
    DatePipe,
    DateWheelComponent,
    IonModal,
    RequiredMarkComponent,
    SheetComponent,
    TimeWheelComponent,
    VarTextPipe,
  ],
  template: `
    <button type="button" class="field pick" [attr.aria-invalid]="!!error()" (click)="open()">
      <span
        >{{ label() }}
        @if (isRequired()) {
          <app-required-mark />
        }
      </span>
      @if (value(); as value) {
        {{ text() || (times() ? value : (value | date: 'dd.MM.yyyy')) }}
      } @else {
        <span class="placeholder">{{ placeholder() }}</span>
      }
    </button>
    @if (error()) {
      <p class="field-error">{{ error() }}</p>
    }
    <ion-modal
      class="modal-sheet auto-height modal-standard-date-wheel modal-custom-date-wheel"
      [isOpen]="$isOpen()"
      (didDismiss)="$isOpen.set(false)"
    >
      <ng-template>
        <app-sheet closeBy="none" [heading]="label()">
          @if (times(); as times) {
            <app-time-wheel [times]="times" [(value)]="$turned" />
          } @else {
            <app-date-wheel
              [registrationMark]="registrationMark()"
              [min]="min()"
              [max]="max()"
              [isDateEnabled]="isDateEnabled()"
              [value]="value() || max()"
              (turnEvent)="$turned.set($event)"
            />
          }
          <footer>
            <button type="button" class="button" (click)="$isOpen.set(false)">
              {{ 'global.cancelLabel' | var_text }}
            </button>
            <button type="button" class="button button-main" (click)="choose()">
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
  readonly isRequired = input(false);
  readonly placeholder = input('');
  readonly min = input<string>();
  readonly max = input<string>();
  readonly isDateEnabled = input<(date: string) => boolean>();
  /** HH:MM, for a time of day. Without them it is a date. */
  readonly times = input<readonly string[]>();
  /** YYYY-MM-DD, or HH:MM. */
  readonly value = input('');
  /** How the value reads, where the bare date is not enough. */
  readonly text = input('');
  /** Why the date is wrong; nothing while it is right. */
  readonly error = input<string>();
  /** By which outside tools find the wheel of the registration. */
  readonly registrationMark = input<string>();
  readonly selectDateEvent = output<string>();
  protected readonly $isOpen = signal(false);
  /** Where the wheel stands. It counts once it is chosen. */
  protected readonly $turned = signal('');

  open(): void {
    this.$turned.set(this.value() || this.max() || '');
    this.$isOpen.set(true);
  }

  protected choose(): void {
    this.$isOpen.set(false);
    // A wheel of dates tells a time, too.
    this.selectDateEvent.emit(this.$turned().split('T')[0]);
  }
}
