/*
 * Puts the directive on a small screen and follows it through three stages: the code fails to
 * come, then comes, then an input of the drawn component changes. Fake timers skip the pauses
 * between attempts.
 */
import { Component, input, inputBinding, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { LateDirective } from './late.directive';

@Component({ template: 'Заказ {{ status() }}' })
class OrderComponent {
  readonly status = input('');
}

const fetchOrder = vi.fn<() => Promise<typeof OrderComponent>>();
/**
 * Lives outside the screen, so the case can change it after the component has been drawn.
 */
const status = signal('создан');

@Component({
  imports: [LateDirective],
  template: `
    <ng-container #late="late" [appLate]="fetchOrder" [bindings]="bindings" />
    @if (!late.$isDrawn()) {
      Подождите
    }
  `,
})
class ScreenComponent {
  protected readonly fetchOrder = fetchOrder;
  protected readonly bindings = [inputBinding('status', status)];
}

it('draws what has got lost again and again, says so until then, and follows its screen', async () => {
  vi.useFakeTimers();
  vi.spyOn(console, 'warn').mockReturnValue();
  fetchOrder.mockRejectedValue(new Error('offline'));
  const screen = TestBed.createComponent(ScreenComponent);
  // Lets the time pass, brings the screen up to date and gives the text that it shows.
  const text = async (milliseconds: number) => {
    await vi.advanceTimersByTimeAsync(milliseconds);
    screen.detectChanges();
    return (screen.nativeElement as HTMLElement).textContent.trim();
  };
  expect(await text(10_000)).toBe('Подождите');
  // Until here every attempt fails; from now on the next one succeeds, and a minute is enough to
  // reach it.
  fetchOrder.mockResolvedValue(OrderComponent);
  expect(await text(60_000)).toBe('Заказ создан');
  // The binding follows the signal, so the text changes without a new fetch or a second component.
  status.set('готов');
  expect(await text(0)).toBe('Заказ готов');
  vi.useRealTimers();
});
