/*
 * Checks that the decorator wraps a screen's own `ngAfterViewInit` and does not replace it: the
 * goal sent there comes first, then the visit under the marked name.
 */
import { AfterViewInit, Component, inject } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { MarketingEventsService } from './marketing-events.service';
import { MarketingPageVisit } from './marketing-page-visit';

@MarketingPageVisit('addresses')
@Component({ template: '' })
class AddressesComponent implements AfterViewInit {
  private readonly marketingEventsService = inject(MarketingEventsService);

  ngAfterViewInit(): void {
    this.marketingEventsService.getEvents().goal('delivery');
  }
}

it('reports the visit of a marked screen after what the screen itself has to tell', async () => {
  // `getEvents` returns the same object each time, so these spies also see the calls of the
  // component and of the decorator.
  const events = TestBed.inject(MarketingEventsService).getEvents();
  const goal = vi.spyOn(events, 'goal');
  const visit = vi.spyOn(events, 'visit');
  await TestBed.createComponent(AddressesComponent).whenStable();
  expect(visit).toHaveBeenCalledExactlyOnceWith('addresses');
  expect(goal).toHaveBeenCalledBefore(visit);
});
