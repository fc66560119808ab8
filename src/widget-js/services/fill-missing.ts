const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** A record as it was given, with the usual values wherever it has none, or some of another kind. */
export function fillMissing<Value>(usual: Value, given: unknown): Value {
  if (given === undefined || given === null) return usual;
  if (usual === undefined) return given as Value;
  if (isRecord(usual)) {
    if (!isRecord(given)) return usual;
    const known = Object.entries(given).filter(([, value]) => value !== null);
    const filled = Object.entries(usual).map(([key, value]) => [key, fillMissing(value, given[key])]);
    return Object.fromEntries([...known, ...filled]) as Value;
  }
  // Forms tend to save numbers as texts.
  if (typeof usual === 'number' && typeof given === 'string' && given.trim()) {
    const number = Number(given);
    return (Number.isNaN(number) ? usual : number) as Value;
  }
  // And ids as numbers.
  if (typeof usual === 'string' && typeof given === 'number') return String(given) as Value;
  return typeof given === typeof usual && Array.isArray(given) === Array.isArray(usual)
    ? (given as Value)
    : usual;
}
