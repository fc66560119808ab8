/*
 * Offers the two genders as buttons and reports a tap to the parent. It keeps no choice of its
 * own: a button looks pressed only after the parent has passed the emitted value back through
 * `gender`.
 */
import { Component, computed, input, output } from '@angular/core';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import type { Gender } from './gender';

/** Two buttons, of which at most one is pressed. */
@Component({
  selector: 'app-gender-switch',
  imports: [VarTextPipe],
  template: `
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
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: 1fr 1fr;
      gap: var(--space-8);
      padding-block: var(--space-8) var(--space-4);
    }

    button {
      justify-content: center;
    }
  `,
})
export class GenderSwitchComponent {
  /**
   * With null neither button is pressed. A tap on the pressed one emits the same gender again, so
   * it can't clear the choice.
   */
  readonly gender = input<Gender | null>(null);
  /** Keys of the texts: a man is not called a boy. */
  readonly maleLabel = input.required<string>();
  readonly femaleLabel = input.required<string>();
  readonly selectGenderEvent = output<Gender>();
  /**
   * The template tracks the options by gender, so a changed label keeps its button.
   */
  protected readonly options = computed<{ gender: Gender; label: string }[]>(() => [
    { gender: 'male', label: this.maleLabel() },
    { gender: 'female', label: this.femaleLabel() },
  ]);
}
