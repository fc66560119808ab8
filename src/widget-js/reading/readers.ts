/** Makes a value of what a form has saved. Where it has saved none, the value is the usual one. */
export type Reader<Value> = (saved: unknown) => Value;

/** How each member of a record is read. */
export type Readers<Value> = { [Name in keyof Value]-?: Reader<Value[Name]> };

type Saved = Record<string, unknown>;
const isRecord = (saved: unknown): saved is Saved =>
  typeof saved === 'object' && saved !== null && !Array.isArray(saved);

/** Forms save null or an empty text for what nobody has set, and records of nothing else. */
export function isUnset(saved: unknown): boolean {
  if (isRecord(saved)) return Object.values(saved).every(isUnset);
  return saved === undefined || saved === null || saved === '';
}

export const membersOf = (saved: unknown): Saved => (isRecord(saved) ? saved : {});

/** Also ids, and other numbers that are only names. Of a list, its entries. */
export const text =
  <Value extends string = string>(usual = '' as Value): Reader<Value> =>
  (saved) =>
    isUnset(saved) || isRecord(saved) ? usual : (String(saved) as Value);

/** "500", "1 200,50" and "2px" are numbers to whoever has typed them. */
export const number =
  (usual = 0): Reader<number> =>
  (saved) => {
    const value = Number.parseFloat(text()(saved).replace(/\s/g, '').replace(',', '.'));
    return Number.isFinite(value) ? value : usual;
  };

/** Beyond the longest time that browsers count, a timer ends at once. */
export const LONGEST_MS = 2 ** 31 - 1;
export const time: Reader<number> = (saved) => Math.min(Math.max(number()(saved), 0), LONGEST_MS);

export const flag =
  (usual = false): Reader<boolean> =>
  (saved) =>
    isUnset(saved) ? usual : !['false', '0'].includes(String(saved));

/** One value alone is a list of it. */
export const list =
  <Entry>(read: Reader<Entry>): Reader<Entry[]> =>
  (saved) =>
    (Array.isArray(saved) ? saved : [saved]).filter((entry) => !isUnset(entry)).map(read);

/** Whatever else was saved beside the known members is nobody's business. */
export const record =
  <Value extends object>(readers: Readers<Value>): Reader<Value> =>
  (saved) => {
    const members = membersOf(saved);
    const read = Object.entries<Reader<unknown>>(readers).map(([name, read]) => [name, read(members[name])]);
    return Object.fromEntries(read) as Value;
  };

export const optional =
  <Value>(read: Reader<Value>): Reader<Value | undefined> =>
  (saved) =>
    isUnset(saved) ? undefined : read(saved);

/** For values that go back to another service as they came. */
export const untouched = <Value>(saved: unknown) => (isUnset(saved) ? undefined : saved) as Value | undefined;

const GENERIC_FACE = /^(serif|sans-serif|monospace|cursive|fantasy|system-ui|-apple-system|ui-[a-z-]+)$/i;

/** Faces in the order in which they are tried, as a style names them. The last one is there on every phone. */
export const faces =
  (usual: string): Reader<string> =>
  (saved) => {
    const names = text(usual)(saved)
      .split(',')
      // A name may hold signs that a style would take for its own.
      .map((name) => name.replace(/["'\\]/g, '').trim())
      .filter(Boolean);
    const known = names.some((name) => GENERIC_FACE.test(name))
      ? names
      : [...names, 'system-ui', 'sans-serif'];
    return known.map((name) => (GENERIC_FACE.test(name) ? name : `"${name}"`)).join(', ');
  };
