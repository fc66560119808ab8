import { Component, OutputEmitterRef, effect, input, linkedSignal, output, untracked } from '@angular/core';
import { quantityText } from '../../core/texts/numbers';
import { roundToHundredths } from '../../state/library/round';

const orElse = (fallback: number) => (value?: number | null) => value ?? fallback;

/**
 * Minus, value, plus. It shows each step at once and tells its host, which decides what the quantity really is: it
 * locks the buttons at its limits, or answers with another value.
 */
@Component({
  selector: 'app-quantity-incrementer',
  templateUrl: './quantity-incrementer.component.html',
  // Keeps its width without the minus: a second tap on the minus must not meet the plus.
  styles: `
    :host {
      display: inline-flex;
      flex: none;
      justify-content: flex-end;
      min-width: 124px;
    }
  `,
})
export class QuantityIncrementerComponent {
  /** What is counted: many of these stand on one screen, and some customers only hear them. */
  readonly subject = input.required<string | undefined>();
  readonly value = input(0, { transform: orElse(0) });
  /** The limits hold for values that come from the host, not for steps. */
  readonly min = input(0, { transform: orElse(0) });
  readonly max = input(99, { transform: orElse(99) });
  readonly suffix = input('');
  /** In place of value and suffix, where the number stands for something else. */
  readonly text = input('');
  readonly incrementDisabled = input(false);
  readonly decrementDisabled = input(false);
  /** Without it a tap on plus only tells the host, which can say that there are no more. */
  readonly hasProductStockCount = input(true);
  readonly step = input(1);
  readonly change = output<number>();
  readonly increment = output<number>();
  readonly decrement = output<number>();

  protected readonly quantityText = quantityText;
  protected readonly $checkedValue = linkedSignal<{ value: number; min: number; max: number }, number>({
    source: () => ({ value: this.value(), min: this.min(), max: this.max() }),
    computation: ({ value, min, max }, before) => {
      const current = before?.source.value === value ? before.value : value;
      return Math.min(Math.max(current, min), max);
    },
  });

  constructor() {
    effect(() => {
      const [min, max] = [this.min(), this.max()];
      const value = untracked(this.value);
      // Only a corrected value is reported: for each report, the host has the cart priced anew.
      if (value < min || value > max) this.change.emit(untracked(this.$checkedValue));
    });
  }

  protected onIncrement(): void {
    if (!this.hasProductStockCount()) {
      this.increment.emit(this.$checkedValue());
    } else if (!this.incrementDisabled()) {
      this.go(this.step(), this.increment);
    }
  }

  protected onDecrement(): void {
    this.go(-this.step(), this.decrement);
  }

  private go(step: number, report: OutputEmitterRef<number>): void {
    const value = Math.max(roundToHundredths(this.$checkedValue() + step), 0);
    this.$checkedValue.set(value);
    report.emit(value);
    this.change.emit(value);
  }
}
