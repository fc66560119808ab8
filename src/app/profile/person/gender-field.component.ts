import { Component, computed, input, output } from '@angular/core';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import type { Gender } from './gender';

@Component({
  selector: 'app-gender-field',
  imports: [VarTextPipe],
  template: `
    <div class="field" role="group" [attr.aria-label]="label()" [attr.aria-invalid]="!!error()">
      <span>{{ label() }}</span>
      <div class="options">
        @for (option of options(); track option.gender) {
          <button
            type="button"
            class="chip"
            [class.active]="option.gender === gender()"
            [attr.aria-pressed]="option.gender === gender()"
            (click)="selectGenderEvent.emit(option.gender)"
          >
            {{ option.label | var_text }}
          </button>
        }
      </div>
    </div>
    @if (error()) {
      <p class="field-error">{{ error() }}</p>
    }
  `,
  styles: `
    :host {
      display: block;
    }

    .options {
      display: grid;
      grid-template-columns: 1fr 1fr;
      gap: var(--space-8);
      padding-block: var(--space-8) var(--space-4);
    }

    .chip {
      justify-content: center;
    }
  `,
})
export class GenderFieldComponent {
  readonly label = input.required<string>();
  /** Keys of the texts: a man is not called a boy. */
  readonly maleLabel = input.required<string>();
  readonly femaleLabel = input.required<string>();
  readonly gender = input<Gender | null>(null);
  /** Why the choice is wrong; nothing while it is right. */
  readonly error = input<string>();
  readonly selectGenderEvent = output<Gender>();
  protected readonly options = computed<{ gender: Gender; label: string }[]>(() => [
    { gender: 'male', label: this.maleLabel() },
    { gender: 'female', label: this.femaleLabel() },
  ]);
}
