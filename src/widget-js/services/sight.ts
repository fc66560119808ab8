/** Smallest size at which anybody finds an element. */
const SMALLEST_PX = 4;

function hasSize(element: Element): boolean {
  const { width, height } = element.getBoundingClientRect();
  return Math.min(width, height) >= SMALLEST_PX;
}

/** Some elements have no size of their own, and what stands in them has. */
export function canBeSeen(element: Element): boolean {
  if (getComputedStyle(element).visibility === 'hidden') return false;
  return [element, ...element.querySelectorAll('*')].some(hasSize);
}

/** Not what is hidden, or lies under something else. */
export function canBeTapped(element: Element): boolean {
  if (!hasSize(element)) return false;
  const { left, top, width, height } = element.getBoundingClientRect();
  const root = element.getRootNode() as ShadowRoot;
  return element.contains(root.elementFromPoint(left + width / 2, top + height / 2));
}
