const CONTROLS = 'a[href], button:enabled, [tabindex]';

/**
 * What the customer finds where an element has been taken away: what has come in its place, else what follows, went
 * before or holds it.
 */
export function standIn(gone: Element, changes: MutationRecord[]): HTMLElement | undefined {
  let holder: Node = gone;
  let next: Node | null = null;
  let previous: Node | null = null;
  for (const { target, removedNodes, nextSibling, previousSibling } of changes) {
    const isAround = [...removedNodes].some((node) => node.contains(holder));
    if (isAround) holder = target;
    if (isAround || (removedNodes.length && target === holder))
      [next, previous] = [nextSibling, previousSibling];
  }
  const arrived = changes.flatMap(({ target, addedNodes }) => (target === holder ? [...addedNodes] : []));
  return findFirst(arrived, findWords) ?? findBeside(next, previous, holder);
}

export function findBeside(next: Node | null, previous: Node | null, holder: Node | null) {
  return (
    findFirst(chain(next, 'nextSibling'), findWords) ??
    findFirst(chain(previous, 'previousSibling'), findWords) ??
    findFirst(chain(holder, 'parentNode'), findWords)
  );
}

/** Something to hear or to press, by its heading if it has one. Fields are left out: they bring up the keyboard. */
function findWords(node: Node): HTMLElement | undefined {
  if (!(node instanceof HTMLElement)) return undefined;
  if (!node.getClientRects().length) return findFirst(node.children, findWords);
  if (node.matches(CONTROLS)) return node;
  if (!node.textContent.trim() && !node.querySelector(CONTROLS)) return undefined;
  return node.querySelector<HTMLElement>('h1, h2, h3') ?? node;
}

function* chain(start: Node | null, way: 'nextSibling' | 'previousSibling' | 'parentNode') {
  for (let node = start; node; node = node[way]) yield node;
}

function findFirst<Part, Found>(parts: Iterable<Part>, find: (part: Part) => Found | undefined) {
  for (const part of parts) {
    const found = find(part);
    if (found) return found;
  }
  return undefined;
}
