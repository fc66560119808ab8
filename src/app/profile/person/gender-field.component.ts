/*
 * Offers two genders as buttons in one group and reports a click to the parent. The component
 * holds no choice of its own: a press shows only once the parent has passed the emitted value back
 * in through the gender input. The mark of a required field and the error text are display only,
 * so checking the choice is up to the parent too.
 */
import { Component, computed, input, output } from '@angular/core';
import { RequiredMarkComponent } from '../../core/field/required-mark.component';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import type { Gender } from './gender';

@Component({
  selector: 'app-gender-field',
  imports: [RequiredMarkComponent, VarTextPipe],
  template: `
    <fieldset class="field-group" [attr.aria-invalid]="!!error()">
      <legend>
        {{ label() }}
        @if (isRequired()) {
          <app-required-mark />
        }
      </legend>
      <div class="segments">
        @for (option of options(); track option.gender) {
          <button
            type="button"
            data-location="profile"
            [attr.data-action]="option.gender"
            [attr.aria-pressed]="option.gender === gender()"
            (click)="selectGenderEvent.emit(option.gender)"
          >
            {{ option.label | var_text }}
          </button>
        }
      </div>
    </fieldset>
    @if (error()) {
      <p class="field-error">{{ error() }}</p>
    }
  `,
  styles: ':host { display: block }',
})
export class GenderFieldComponent {
  readonly label = input.required<string>();
  readonly isRequired = input(false);
  /** Keys of the texts: a man is not called a boy. */
  readonly maleLabel = input.required<string>();
  readonly femaleLabel = input.required<string>();
  /**
   * Null equals neither option, so no button is pressed until there is a choice.
   */
  readonly gender = input<Gender | null>(null);
  /** Why the choice is wrong; nothing while it is right. */
  readonly error = input<string>();
  /**
   * Emits on every click, also on the option that is pressed already; nothing here takes a choice
   * back.
   */
  readonly selectGenderEvent = output<Gender>();
  /**
   * Computed, because required inputs cannot be read while the fields are being initialised.
   */
  protected readonly options = computed<{ gender: Gender; label: string }[]>(() => [
    { gender: 'male', label: this.maleLabel() },
    { gender: 'female', label: this.femaleLabel() },
  ]);
}
