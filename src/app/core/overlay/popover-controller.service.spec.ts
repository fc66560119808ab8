/*
 * Opens real popovers through the service and checks that a second tap in the same place is kept
 * from the page beneath, and that values reach the component and a result comes back.
 */
import { Component, input } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { PATIENCE } from '../../../testing/patience';
import { PopoverControllerService } from './popover-controller.service';

@Component({ selector: 'app-notice', template: 'closed at {{ closedTime() }}, table {{ $table() }}' })
class Notice {
  readonly closedTime = input('');
  readonly $table = input(0);
}

/**
 * The toolkit keeps this class on a popover until it is presented, so finding the element alone
 * would be too early.
 */
const isShown = () => !!document.querySelector('ion-popover:not(.overlay-hidden)');

it('keeps the second of two quick taps from what lies beneath', async () => {
  TestBed.configureTestingModule({ providers: [provideIonicAngular({ useSetInputAPI: true })] });
  const popoverControllerService = TestBed.inject(PopoverControllerService);
  const closed = popoverControllerService.createPopover(Notice);
  await vi.waitUntil(isShown, PATIENCE);
  const tapped = vi.fn();
  document.body.addEventListener('click', tapped);
  // `detail: 1` marks a click by finger or mouse. With 0 it would count as a key press, which is
  // never held back.
  const tap = (target: Element, clientY: number) =>
    target.dispatchEvent(new MouseEvent('click', { bubbles: true, detail: 1, clientY }));
  tap(document.querySelector('app-notice')!, 300);
  await popoverControllerService.closePopover();
  await closed;
  // The first tap itself bubbled up to the body and was counted there.
  tapped.mockClear();
  // 5 pixels from the first tap, within the 24 allowed, so it is swallowed.
  tap(document.body, 305);
  expect(tapped).not.toHaveBeenCalled();
  // 100 pixels away: this tap passes and also ends the ignoring, so the next one passes too,
  // although it hits the first place again. That makes two calls.
  tap(document.body, 400);
  tap(document.body, 300);
  expect(tapped).toHaveBeenCalledTimes(2);
  document.body.removeEventListener('click', tapped);
});

it('fills both kinds of inputs and gives back what the notice was closed with', async () => {
  TestBed.configureTestingModule({ providers: [provideIonicAngular({ useSetInputAPI: true })] });
  const popoverControllerService = TestBed.inject(PopoverControllerService);
  const closed = popoverControllerService.createPopover(Notice, { closedTime: '23:00', table: 12 });
  const text = () => document.querySelector('ion-popover:not(.overlay-hidden)')?.textContent;
  await vi.waitFor(() => expect(text()).toBe('closed at 23:00, table 12'), PATIENCE);
  await popoverControllerService.closePopover(true);
  expect((await closed).data).toBe(true);
});
