/*
 * Offers a list of times in two columns, hours and minutes, and turns a choice in either into one
 * of those times. Hour, minute and the contents of both columns are computed from `times` and
 * `value`. A turned column joins its new half to the other one, and `turn` fits the outcome to the
 * list before it sets `value`, from which everything is computed again.
 */
import { Component, computed, input, model } from '@angular/core';
import { IonPicker } from '@ionic/angular/ion-picker';
import { IonPickerColumn } from '@ionic/angular/ion-picker-column';
import { IonPickerColumnOption } from '@ionic/angular/ion-picker-column-option';

/** Turns up one of the given times of a day. An hour in which a place opens or closes has fewer minutes than others. */
@Component({
  selector: 'app-time-wheel',
  imports: [IonPicker, IonPickerColumn, IonPickerColumnOption],
  template: `
    <ion-picker>
      <ion-picker-column
        aria-label="Часы"
        [value]="$hour()"
        (ionChange)="turn($event.detail.value + ':' + $minute())"
      >
        @for (hour of $hours(); track hour) {
          <ion-picker-column-option [value]="hour">{{ hour }}</ion-picker-column-option>
        }
      </ion-picker-column>
      <!-- Made anew for other minutes: a column that loses some of them rolls on to a wrong one. -->
      @for (minutes of [$minutes()]; track minutes.join()) {
        <ion-picker-column
          aria-label="Минуты"
          [value]="$minute()"
          (ionChange)="turn($hour() + ':' + $event.detail.value)"
        >
          @for (minute of minutes; track minute) {
            <ion-picker-column-option [value]="minute">{{ minute }}</ion-picker-column-option>
          }
        </ion-picker-column>
      }
    </ion-picker>
  `,
  styleUrl: './time-wheel.component.scss',
})
export class TimeWheelComponent {
  /** HH:MM */
  readonly times = input.required<readonly string[]>();
  /**
   * HH:MM as well, with two digits for the hour, since both halves are cut out at fixed places.
   */
  readonly value = model.required<string>();

  protected readonly $hour = computed(() => this.value().slice(0, 2));
  protected readonly $minute = computed(() => this.value().slice(3));
  /**
   * A set keeps the order of first appearance, so 09:00, 09:30, 10:00 give 09, 10.
   */
  protected readonly $hours = computed(() => [...new Set(this.times().map((time) => time.slice(0, 2)))]);
  protected readonly $minutes = computed(() => this.timesOf(this.$hour()).map((time) => time.slice(3)));

  /** Another hour may not have the minute at which the wheel stands. */
  protected turn(time: string): void {
    const times = this.timesOf(time.slice(0, 2));
    // Takes the first time of that hour not before the wanted one, else the last. With 11:00 and
    // 11:15 on offer, a turn from 10:30 to hour 11 asks for 11:30 and gets 11:15. Comparing as
    // text works because of the fixed width, and the times of an hour have to be in ascending
    // order.
    this.value.set(times.find((option) => option >= time) ?? times[times.length - 1]);
  }

  private timesOf(hour: string): string[] {
    return this.times().filter((time) => time.startsWith(hour));
  }
}
