import { DestroyRef, ElementRef, Signal, afterNextRender, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { fromEvent } from 'rxjs';

/**
 * Whether the page's content stands at its top, from where pulling it down loads it anew. Takes its `ion-content`,
 * which has to tell of its scrolling: `[scrollEvents]="true"`.
 */
export function isScrolledToTop(content: Signal<ElementRef<HTMLElement>>): Signal<boolean> {
  const $isAtTop = signal(true);
  const destroyRef = inject(DestroyRef);
  // Not through the template: its listeners draw the page anew, here for every frame of a scroll.
  afterNextRender(() =>
    fromEvent<CustomEvent<{ scrollTop: number }>>(content().nativeElement, 'ionScroll')
      .pipe(takeUntilDestroyed(destroyRef))
      .subscribe(({ detail }) => $isAtTop.set(detail.scrollTop === 0)),
  );
  return $isAtTop;
}
