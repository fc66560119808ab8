/** A touch event of the followed finger, with the way it has gone since it came down. */
export type PanEvent = TouchEvent & { deltaX: number; deltaY: number };

interface TouchPanOptions {
  element: HTMLElement;
  onpanmove?: (event: PanEvent) => void;
  /** Hears of lifted fingers and of touches that the system took away; the event's type tells which. */
  onpanend?: (event: PanEvent) => void;
}

/** Follows one finger on an element, until the returned function is called. */
export function trackTouchPan({ element, onpanmove, onpanend }: TouchPanOptions): () => void {
  const listeners = new AbortController();
  const { signal } = listeners;
  let start: Touch | undefined;

  const follow = (handler: (event: PanEvent) => void) => (event: TouchEvent) => {
    const touch = [...event.changedTouches].find(({ identifier }) => identifier === start?.identifier);
    if (!touch || !start) return;
    const deltaX = touch.screenX - start.screenX;
    const deltaY = touch.screenY - start.screenY;
    handler(Object.assign(event, { deltaX, deltaY }));
  };

  element.addEventListener('touchstart', (event) => (start = event.changedTouches[0]), {
    passive: true,
    signal,
  });
  // Only a listener that is not passive can keep the page from scrolling along.
  if (onpanmove) element.addEventListener('touchmove', follow(onpanmove), { passive: false, signal });
  if (onpanend) {
    element.addEventListener('touchend', follow(onpanend), { signal });
    element.addEventListener('touchcancel', follow(onpanend), { signal });
  }
  return () => listeners.abort();
}
