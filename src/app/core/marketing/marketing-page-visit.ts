import type { AfterViewInit } from '@angular/core';
import { MarketingEventsService } from './marketing-events.service';

/** Marks a screen whose visits the events service counts, under the name that it knows the screen by. */
export function MarketingPageVisit(screen: string): ClassDecorator {
  return (target) => {
    const prototype = target.prototype as Partial<AfterViewInit>;
    const { ngAfterViewInit } = prototype;
    prototype.ngAfterViewInit = function () {
      ngAfterViewInit?.call(this);
      MarketingEventsService.getTavikInstance()?.getEvents().visit(screen);
    };
  };
}
