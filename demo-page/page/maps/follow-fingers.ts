import type { Camera, Offset } from './camera.ts';

/** Pixels after which a finger moves the map: less is a tap of an unsteady one. */
const TAP_REACH = 8;
const GLIDE_MS = 160;

export function offsetIn(element: HTMLElement, { clientX, clientY }: MouseEvent): Offset {
  const { left, top, width, height } = element.getBoundingClientRect();
  return { x: clientX - left - width / 2, y: clientY - top - height / 2 };
}

/** Lets fingers, mouse and wheel move the map. */
export function followFingers(element: HTMLElement, camera: Camera): void {
  const fingers = new Map<number, Offset>();
  let start: Offset = { x: 0, y: 0 };
  let isMoving = false;
  let speed = { x: 0, y: 0, time: 0 };

  const placeOf = (event: MouseEvent) => offsetIn(element, event);
  const measure = () => {
    const [one, other = one] = fingers.values();
    return {
      middle: { x: (one.x + other.x) / 2, y: (one.y + other.y) / 2 },
      spread: Math.hypot(one.x - other.x, one.y - other.y) || 1,
    };
  };

  // In some browsers a mouse that leaves the map selects what lies beside it.
  const keepUnselected = (selection: Event) => isMoving && selection.preventDefault();

  element.addEventListener('pointerdown', (event) => {
    document.addEventListener('selectstart', keepUnselected);
    if (fingers.size === 0) {
      start = placeOf(event);
      isMoving = false;
      speed = { x: 0, y: 0, time: 0 };
    }
    if (fingers.size < 2) fingers.set(event.pointerId, placeOf(event));
    camera.stop();
  });

  element.addEventListener('pointermove', (event) => {
    if (!fingers.has(event.pointerId)) return;
    const place = placeOf(event);
    if (!isMoving) {
      if (fingers.size < 2 && Math.hypot(place.x - start.x, place.y - start.y) < TAP_REACH) return;
      isMoving = true;
      // From now on also outside the map, and past whatever lies under the finger.
      element.setPointerCapture(event.pointerId);
    }
    const before = measure();
    fingers.set(event.pointerId, place);
    const after = measure();
    const way = { x: after.middle.x - before.middle.x, y: after.middle.y - before.middle.y };
    // Two fingers stop where they are, and neither of them tells the speed of both.
    const passed = fingers.size > 1 ? Infinity : Math.max(8, event.timeStamp - speed.time);
    speed = { x: way.x / passed, y: way.y / passed, time: event.timeStamp };
    camera.follow(way, after.spread / before.spread, after.middle);
  });

  const lift = (event: PointerEvent) => {
    document.removeEventListener('selectstart', keepUnselected);
    if (!fingers.delete(event.pointerId) || fingers.size > 0 || !isMoving) return;
    const hasStopped = event.timeStamp - speed.time > 50;
    if (!hasStopped) camera.glide({ x: speed.x * GLIDE_MS, y: speed.y * GLIDE_MS });
  };
  element.addEventListener('pointerup', lift);
  element.addEventListener('pointercancel', lift);

  // A mark that the map was dragged by has not been tapped. Keyboards click without a count.
  element.addEventListener('click', (event) => isMoving && event.detail > 0 && event.stopPropagation(), true);
  element.addEventListener('dblclick', (event) => {
    if (!(event.target as Element).closest('button')) camera.zoomBy(1, placeOf(event));
  });
  element.addEventListener(
    'wheel',
    (event) => {
      event.preventDefault();
      camera.stop();
      camera.follow({ x: 0, y: 0 }, 2 ** (-event.deltaY / (event.ctrlKey ? 100 : 400)), placeOf(event));
    },
    { passive: false },
  );
}
