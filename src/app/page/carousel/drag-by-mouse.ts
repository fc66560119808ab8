const CLICK_PX = 5;

/** Lets a mouse pull a row as a finger does. What lies under it is not clicked when it lets go. */
export function dragByMouse(row: HTMLElement, onStart: () => void, onDrop: (pulled: number) => void): void {
  row.addEventListener('dragstart', (event) => event.preventDefault());
  row.addEventListener('pointerdown', ({ pointerType, button, clientX }) => {
    if (pointerType !== 'mouse' || button !== 0) return;
    const start = row.scrollLeft;
    const drop = new AbortController();
    let pulled = 0;

    const move = (event: PointerEvent) => {
      const distance = clientX - event.clientX;
      if (!pulled) {
        if (Math.abs(distance) < CLICK_PX) return;
        onStart();
      }
      pulled = distance;
      row.scrollLeft = start + pulled;
    };
    const end = () => {
      drop.abort();
      if (!pulled) return;
      const swallow = (event: Event) => event.stopPropagation();
      addEventListener('click', swallow, { capture: true, once: true });
      // The click, if there is one, follows at once. A later one is meant.
      setTimeout(() => removeEventListener('click', swallow, { capture: true }));
      onDrop(pulled);
    };
    addEventListener('pointermove', move, { signal: drop.signal });
    addEventListener('pointerup', end, { signal: drop.signal });
    addEventListener('pointercancel', end, { signal: drop.signal });
  });
}
