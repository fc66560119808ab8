/*
 * Checks the counter from outside, by its buttons, the number it shows and the events it reports.
 * The host is played by a signal behind the inputs, which changes only when a test says so; the
 * counter's own steps are not written back to it.
 */
import { inputBinding, outputBinding, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { QuantityIncrementerComponent } from './quantity-incrementer.component';

describe('QuantityIncrementerComponent', () => {
  async function create(inputs: Record<string, unknown>) {
    const reports: [string, number][] = [];
    const state = signal(inputs);
    // Only the inputs named at creation are bound, so a later change can't bring in a new one.
    const counter = TestBed.createComponent(QuantityIncrementerComponent, {
      bindings: [
        inputBinding('subject', () => 'Сироп'),
        ...Object.keys(inputs).map((name) => inputBinding(name, () => state()[name])),
        ...['change', 'increment', 'decrement'].map((name) =>
          outputBinding<number>(name, (value) => reports.push([name, value])),
        ),
      ],
    });
    const element = counter.nativeElement as HTMLElement;
    await counter.whenStable();
    return {
      reports,
      // At zero there may be no number at all, which counts as 0.
      shown: () => element.querySelector('output')?.textContent?.trim() ?? '0',
      tap: async (label: string) => {
        element.querySelector<HTMLButtonElement>(`button[aria-label="${label}: Сироп"]`)!.click();
        await counter.whenStable();
      },
      set: async (change: Record<string, unknown>) => {
        state.update((before) => ({ ...before, ...change }));
        await counter.whenStable();
      },
    };
  }

  it('shows each step at once and leaves it to the host to agree', async () => {
    const counter = await create({ value: 0.2, step: 0.1, suffix: 'кг' });
    await counter.tap('Больше');
    expect(counter.shown()).toBe('0.3 кг');
    await counter.tap('Меньше');
    await counter.tap('Меньше');
    await counter.tap('Меньше');
    expect(counter.shown()).toBe('0');
    await counter.tap('Добавить');
    // The value stays 0.2 for the host all the while, yet each step goes on from the last one
    // shown: 0.3, 0.2, 0.1, 0, then 0.1.
    expect(counter.reports.filter(([name]) => name !== 'change')).toEqual([
      ['increment', 0.3],
      ['decrement', 0.2],
      ['decrement', 0.1],
      ['decrement', 0],
      ['increment', 0.1],
    ]);
    // A new value from the host replaces what was counted by taps.
    await counter.set({ value: 3 });
    expect(counter.shown()).toBe('3 кг');
  });

  it('never goes below 0, however large its step', async () => {
    const counter = await create({ value: 1, step: 3 });
    await counter.tap('Меньше');
    // A step of 3 from 1 would give -2; both events carry the limited 0, the step before the
    // change.
    expect(counter.reports).toEqual([
      ['decrement', 0],
      ['change', 0],
    ]);
  });

  it('brings a value that comes from outside within its limits, and tells of that once', async () => {
    const counter = await create({ value: 5, max: 3 });
    expect(counter.shown()).toBe('3');
    // Starting at 5 with a limit of 3 gives a change but no decrement, as nobody tapped.
    expect(counter.reports).toEqual([['change', 3]]);
    await counter.set({ max: 2 });
    expect(counter.shown()).toBe('2');
  });

  it('lets the host say that there are no more, and does nothing when it is locked', async () => {
    const counter = await create({ value: 2, hasProductStockCount: false, incrementDisabled: true });
    await counter.tap('Больше');
    // The missing stock is reported even though the counter is locked, with the unchanged 2 and
    // without a change event.
    expect(counter.reports).toEqual([['increment', 2]]);
    await counter.set({ hasProductStockCount: true });
    await counter.tap('Больше');
    // With stock again, the lock alone decides, and the tap reports nothing.
    expect(counter.reports).toHaveLength(1);
    expect(counter.shown()).toBe('2');
  });
});
