/**
 * Leaves out what the backend has nothing for. It writes null there, and whoever reads a block counts on a field
 * that is simply missing: one of them would take the whole page away.
 */
export function withoutNulls<Value>(value: Value): Value {
  if (Array.isArray(value)) return value.filter((entry) => entry !== null).map(withoutNulls) as Value;
  if (typeof value !== 'object' || value === null) return value;
  const fields = Object.entries(value).filter(([, field]) => field !== null);
  return Object.fromEntries(fields.map(([name, field]) => [name, withoutNulls(field as unknown)])) as Value;
}
