import { type ElementRef, type Signal, effect, untracked } from '@angular/core';

/** How long people take to react: a finger that comes down now was sent to what stood there so long ago. */
const REACTION_MS = 400;

/**
 * Places change their order by themselves once the customer's position is known. For a moment a tap still means what
 * stood there before. `end` is an element after the last row.
 */
export function steadyTaps(
  places: Signal<readonly unknown[]>,
  end: Signal<ElementRef<HTMLElement> | undefined>,
): void {
  // Runs before the rows are drawn anew.
  effect((onCleanup) => {
    places();
    const list = untracked(end)?.nativeElement.parentElement;
    if (!list) return;
    const targets = [...list.querySelectorAll<HTMLElement>('a, button')].map((element) => ({
      element,
      box: element.getBoundingClientRect(),
    }));
    // Lies over the rows, and hands each tap to what stood there.
    const glass = document.createElement('i');
    Object.assign(glass.style, {
      position: 'absolute',
      top: `${list.offsetTop}px`,
      left: `${list.offsetLeft}px`,
      width: `${list.offsetWidth}px`,
      height: `${list.offsetHeight}px`,
    });
    glass.addEventListener('click', ({ clientX: x, clientY: y }) => {
      const isHit = ({ box }: { box: DOMRect }) =>
        x >= box.left && x < box.right && y >= box.top && y < box.bottom;
      targets.find(isHit)?.element.click();
    });
    list.append(glass);
    const timer = setTimeout(() => glass.remove(), REACTION_MS);
    onCleanup(() => {
      clearTimeout(timer);
      glass.remove();
    });
  });
}
