/*
 * Shows the time left before another code can be asked for, without counting itself: the parent
 * has to change intervalCounter, and the text is drawn again with the new number.
 */
import { Component, computed, input } from '@angular/core';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { LoginMode } from '../login-settings';

/** How long the customer waits until he can ask for another code. */
@Component({
  selector: 'app-code-timer',
  imports: [VarTextPipe],
  template: `
    @if (title(); as key) {
      <p>{{ key | var_text }}</p>
    }
    <p>{{ 'modal.loginConfirm.codeRepeat.text' | var_text: { intervalCounter: intervalCounter() } }}</p>
  `,
  styles: `
    :host {
      display: block;
      color: var(--color-text-muted);
      font-size: var(--text-s);
      font-variant-numeric: tabular-nums;
      text-align: center;
    }
  `,
})
export class CodeTimerComponent {
  readonly loginActiveMode = input<string | null>(null);
  readonly intervalCounter = input(0);
  /**
   * With 'email' or 'phone' a title stands above the counter; other values, null included, leave
   * only the counter's own line.
   */
  protected readonly title = computed(() => {
    if (this.loginActiveMode() === LoginMode.Email) return 'modal.loginConfirm.codeRepeat.titleEmail';
    return this.loginActiveMode() === LoginMode.Phone ? 'modal.loginConfirm.codeRepeat.title' : null;
  });
}
