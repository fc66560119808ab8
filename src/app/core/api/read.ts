/**
 * Brings one member of an answer into the form that the screens rely on. Backends differ in what they leave out, send
 * as null or write as text; whoever has read an answer need not know.
 *
 *     export const readPlace = record({ id: text, name: text, distance: optionalNumber, phones: list(text) });
 *     export type Place = ReadBy<typeof readPlace>;
 */
export type Reader<Value> = (sent: unknown) => Value;
export type ReadBy<Read> = Read extends MemberReader<infer Value> ? Value : never;

type Members = Readonly<Record<string, unknown>>;
/** `beside` holds the whole record: a member may have another name there, or depend on others. */
type MemberReader<Value> = (sent: unknown, beside: Members) => Value;
type Shape = Readonly<Record<string, MemberReader<unknown>>>;
type OptionalNames<Of extends Shape> = {
  [Name in keyof Of]: undefined extends ReadBy<Of[Name]> ? Name : never;
}[keyof Of];
type RecordOf<Of extends Shape> = {
  -readonly [Name in Exclude<keyof Of, OptionalNames<Of>>]: ReadBy<Of[Name]>;
} & { -readonly [Name in OptionalNames<Of>]?: ReadBy<Of[Name]> };

/** Forms save what nobody has filled in as an empty text. */
const isUnset = (sent: unknown) => sent === undefined || sent === null || sent === '';
const isObject = (sent: unknown): sent is object => typeof sent === 'object' && !!sent;

const isPlain = (sent: unknown): sent is string | number | boolean =>
  !isUnset(sent) && typeof sent !== 'object';

export const optionalText: Reader<string | undefined> = (sent) => (isPlain(sent) ? String(sent) : undefined);

export const optionalNumber: Reader<number | undefined> = (sent) =>
  isPlain(sent) && Number.isFinite(Number(sent)) ? Number(sent) : undefined;

export const optionalFlag: Reader<boolean | undefined> = (sent) =>
  isPlain(sent) ? !['0', 'false'].includes(String(sent)) : undefined;

/** Reads what may be missing, and gives this where it is. */
export function withDefault<Value>(read: Reader<Value | undefined>, value: Value): Reader<Value> {
  return (sent) => read(sent) ?? value;
}

export const text = withDefault(optionalText, '');
export const textOrNull = withDefault<string | null>(optionalText, null);
export const number = withDefault(optionalNumber, 0);
export const flag = withDefault(optionalFlag, false);

/** For what only its own reader understands. */
export const asSent: Reader<unknown> = (sent) => sent;

/** Its own members and no others: what a backend adds would make two equal answers differ. */
export function record<Of extends Shape>(shape: Of): Reader<RecordOf<Of>> {
  const readers = Object.entries(shape);
  return (sent) => {
    const members = (isObject(sent) ? sent : {}) as Members;
    const read: Record<string, unknown> = {};
    for (const [name, readMember] of readers) {
      const value = readMember(members[name], members);
      if (value !== undefined) read[name] = value;
    }
    return read as RecordOf<Of>;
  };
}

/** For a record that may be missing as a whole. */
export function optional<Value>(read: Reader<Value>): Reader<Value | undefined> {
  // An empty record is an empty list to the languages that many backends are written in.
  return (sent) => (isUnset(sent) || (Array.isArray(sent) && !sent.length) ? undefined : read(sent));
}

/** For a list that tells something by being there, although it is empty. */
export function optionalList<Entry>(read: Reader<Entry>): Reader<Entry[] | undefined> {
  return (sent) => (isUnset(sent) ? undefined : list(read)(sent));
}

/** A list, also where it comes as a map from any key to its entries. */
export function list<Entry>(read: Reader<Entry>): Reader<Entry[]> {
  return (sent) =>
    isObject(sent)
      ? Object.values(sent)
          .filter((entry) => !isUnset(entry))
          .map(read)
      : [];
}

/** Entries by their own key, such as an id. */
export function map<Entry>(read: Reader<Entry>): Reader<Record<string, Entry>> {
  return (sent) =>
    Object.fromEntries(
      (isObject(sent) ? Object.entries(sent) : [])
        .filter(([, entry]) => !isUnset(entry))
        .map(([key, entry]) => [key, read(entry)]),
    );
}

/** For what comes as itself or as its JSON text. One that can't be read counts as missing. */
export function json<Value>(read: Reader<Value>): Reader<Value> {
  return (sent) => {
    if (typeof sent !== 'string') return read(sent);
    try {
      return read(JSON.parse(sent));
    } catch {
      return read(undefined);
    }
  };
}
