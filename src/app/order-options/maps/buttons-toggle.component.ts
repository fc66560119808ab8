import { Component, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons/components';
import { listOutline, locationOutline } from 'ionicons/icons';

export interface ButtonsToggleOption<Value = string> {
  value: Value;
  icon?: string;
  label?: string;
}

/** What the icons say to those who cannot see them. */
const iconNames: Readonly<Record<string, string>> = {
  'location-outline': 'На карте',
  'list-outline': 'Списком',
};

@Component({
  selector: 'app-buttons-toggle',
  imports: [IonIcon],
  template: `
    @for (option of options(); track option.value) {
      <button
        type="button"
        [attr.aria-pressed]="option.value === value()"
        [attr.aria-label]="option.label || getIconName(option.icon)"
        (click)="change(option.value)"
      >
        @if (option.icon) {
          <ion-icon [name]="option.icon" aria-hidden="true" />
        }
        {{ option.label }}
      </button>
    }
  `,
  styles: `
    :host {
      padding: 0;
      border-radius: var(--radius-12);
    }

    button {
      min-width: var(--touch);
    }
  `,
  host: { class: 'segments', role: 'group', 'aria-label': 'Вид' },
})
export class ButtonsToggleComponent<Value = string> {
  readonly options = input<readonly ButtonsToggleOption<Value>[]>([]);
  readonly value = input<Value | null>();
  readonly required = input(true);
  /** Null when the customer takes his choice back. */
  readonly changeEvent = output<Value | null>();

  constructor() {
    addIcons({ listOutline, locationOutline });
  }

  protected getIconName(icon = ''): string | undefined {
    return iconNames[icon];
  }

  protected change(value: Value): void {
    this.changeEvent.emit(value === this.value() && !this.required() ? null : value);
  }
}
