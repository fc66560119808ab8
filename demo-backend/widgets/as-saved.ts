const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/**
 * A drawing as the forms of the widget service keep it: numbers in words, ids and other names as numbers, ticks as 1
 * and 0, and in each row of a table whatever any other of its rows has, with nothing in it.
 */
export function asSaved(drawn: unknown): unknown {
  if (Array.isArray(drawn)) {
    const names = drawn.filter(isRecord).flatMap(Object.keys);
    const empty = Object.fromEntries(names.map((name, i) => [name, i % 2 ? null : '']));
    return drawn.map((row: unknown) => asSaved(isRecord(row) ? { ...empty, ...row } : row));
  }
  if (isRecord(drawn))
    return Object.fromEntries(Object.entries(drawn).map(([name, value]) => [name, asSaved(value)]));
  if (typeof drawn === 'number') return String(drawn);
  if (typeof drawn === 'boolean') return Number(drawn);
  return typeof drawn === 'string' && /^[1-9]\d*$/.test(drawn) ? Number(drawn) : drawn;
}
