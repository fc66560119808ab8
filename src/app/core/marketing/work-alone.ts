const held = new Set<string>();

/** Does a piece of work that must not be done twice at once, not even by another tab; nothing while somebody is at it. */
export async function workAlone<Result>(
  name: string,
  work: () => Promise<Result>,
): Promise<Result | undefined> {
  const { locks } = navigator as Partial<Navigator>;
  if (locks) return locks.request(name, { ifAvailable: true }, async (lock) => (lock ? work() : undefined));
  // The shells of phones have no locks, and no tabs either.
  if (held.has(name)) return undefined;
  held.add(name);
  try {
    return await work();
  } finally {
    held.delete(name);
  }
}
