import { DestroyRef, ElementRef, afterNextRender, inject } from '@angular/core';

/**
 * Calls back while the page scrolls, at most once a frame. Each time behind the frame: there the browser has just laid
 * out everything, and places can be read without making it do so again.
 */
export function followScroll(
  onScroll: (scroller: HTMLElement) => void,
  onReady?: (scroller: HTMLElement) => void,
): void {
  const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const destroyRef = inject(DestroyRef);
  afterNextRender(async () => {
    const content = host.closest('ion-content') ?? host.querySelector('ion-content');
    const scroller = await content?.getScrollElement();
    if (!scroller || destroyRef.destroyed) return;
    let isWaiting = false;
    const wait = () => {
      if (isWaiting) return;
      isWaiting = true;
      requestAnimationFrame(() =>
        setTimeout(() => {
          isWaiting = false;
          if (!destroyRef.destroyed) onScroll(scroller);
        }),
      );
    };
    // Not through a template: its listeners draw the page anew, here for every frame of a scroll.
    scroller.addEventListener('scroll', wait, { passive: true });
    destroyRef.onDestroy(() => scroller.removeEventListener('scroll', wait));
    onReady?.(scroller);
  });
}
