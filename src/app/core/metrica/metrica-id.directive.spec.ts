/*
 * Draws two buttons that carry the directive, one with the number 17 and one with no name, taps
 * both and compares the calls that reach the analytics service.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { MetricaIdDirective } from './metrica-id.directive';
import { MetricaService } from './metrica.service';

@Component({
  imports: [MetricaIdDirective],
  template: `<button [appMetricaId]="17">Меню</button><button [appMetricaId]="undefined">Акции</button>`,
})
class ButtonsComponent {}

it('reports taps only under a name of the organisation', async () => {
  const event = vi.fn();
  TestBed.configureTestingModule({ providers: [{ provide: MetricaService, useValue: { event } }] });
  const buttons = TestBed.createComponent(ButtonsComponent);
  await buttons.whenStable();
  const page = buttons.nativeElement as HTMLElement;
  page.querySelectorAll('button').forEach((button) => button.click());
  // One call for two taps: undefined becomes an empty name and is dropped, while 17 arrives as
  // text.
  expect(event.mock.calls).toEqual([['17']]);
});
