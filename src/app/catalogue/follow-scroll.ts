import { DestroyRef, ElementRef, afterNextRender, inject } from '@angular/core';

type Follower = (scroller: HTMLElement) => void;

/** One listener for all that follow the same page: a long menu has dozens of lists. */
const followers = new WeakMap<HTMLElement, Set<Follower>>();

/**
 * Calls back while the page scrolls, at most once a frame. Each time behind the frame: there the browser has just laid
 * out everything, and places can be read without making it do so again.
 */
export function followScroll(onScroll: Follower, onReady?: Follower): void {
  const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const destroyRef = inject(DestroyRef);
  afterNextRender(async () => {
    const content = host.closest('ion-content') ?? host.querySelector('ion-content');
    const scroller = await content?.getScrollElement();
    if (!scroller || destroyRef.destroyed) return;
    const all = followers.get(scroller) ?? listen(scroller);
    all.add(onScroll);
    destroyRef.onDestroy(() => all.delete(onScroll));
    onReady?.(scroller);
  });
}

function listen(scroller: HTMLElement): Set<Follower> {
  const all = new Set<Follower>();
  followers.set(scroller, all);
  let isWaiting = false;
  // Not through a template: its listeners draw the page anew, here for every frame of a scroll.
  scroller.addEventListener(
    'scroll',
    () => {
      if (isWaiting) return;
      isWaiting = true;
      requestAnimationFrame(() =>
        setTimeout(() => {
          isWaiting = false;
          for (const follow of all) follow(scroller);
        }),
      );
    },
    { passive: true },
  );
  return all;
}
