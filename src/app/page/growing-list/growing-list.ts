import { ElementRef, Signal, computed, effect, linkedSignal } from '@angular/core';

/** Rows that are added at a time: more than a screen holds, and quick to draw on any phone. */
const STEP = 30;

/**
 * As much of a long list as the customer has scrolled to: drawing all of it would hold up the first look and each
 * search. `end` is an element after the last row, `<i #end class="list-end"></i>`.
 */
export function growingList<Item>(
  list: Signal<readonly Item[]>,
  end: Signal<ElementRef<HTMLElement> | undefined>,
): Signal<readonly Item[]> {
  // A new order of the same rows, as by distance, must not take those away that somebody is reading.
  const $count = linkedSignal({ source: () => list().length, computation: () => STEP });
  effect((onCleanup) => {
    const element = end()?.nativeElement;
    if (!element || $count() >= list().length) return;
    const observer = new IntersectionObserver(([{ isIntersecting }]) => {
      if (isIntersecting) $count.update((count) => count + STEP);
    });
    observer.observe(element);
    onCleanup(() => observer.disconnect());
  });
  return computed(() => list().slice(0, $count()));
}
