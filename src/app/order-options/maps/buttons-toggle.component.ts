/*
 * Draws a row of buttons of which the one matching the bound value is marked as pressed. A click
 * only emits; the pressed mark moves when the parent binds a new value in answer.
 */
import { Component, input, output } from '@angular/core';

export interface ButtonsToggleOption<Value = string> {
  /**
   * Compared with === and used as the key of the list, so it has to be unique among the options.
   */
  value: Value;
  icon?: string;
  label?: string;
}

/** The drawings of the icons, and what they say to those who cannot see them. */
const icons: Readonly<Partial<Record<string, { drawing: string; name: string }>>> = {
  'location-outline': { drawing: 'location', name: 'На карте' },
  'list-outline': { drawing: 'list', name: 'Списком' },
};

@Component({
  selector: 'app-buttons-toggle',
  template: `
    @for (option of options(); track option.value) {
      @let icon = icons[option.icon ?? ''];
      <button
        type="button"
        [attr.aria-pressed]="option.value === value()"
        [attr.aria-label]="option.label || icon?.name"
        (click)="change(option.value)"
      >
        @if (icon) {
          <span class="app-icon app-icon-{{ icon.drawing }}" aria-hidden="true"></span>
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
  protected readonly icons = icons;

  /**
   * With 'map' bound and required false, a click on 'map' emits null and one on 'info' emits
   * 'info'. With required true, a click on the pressed button emits its own value again.
   */
  protected change(value: Value): void {
    this.changeEvent.emit(value === this.value() && !this.required() ? null : value);
  }
}
