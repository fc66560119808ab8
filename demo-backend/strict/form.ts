import { isRecord } from '../body.ts';
import type { StrictIds } from './ids.ts';

type Fields = Record<string, unknown>;

export interface Turn {
  ids: StrictIds;
  /** How many answers the operation has given so far. */
  count: number;
}

/** How a value of the world stands in an answer, and what a request has to bring for it. */
export interface Form {
  /** Undefined leaves the value out. `beside` is the record that holds it. */
  tell: (value: unknown, turn: Turn, beside: Fields) => unknown;
  /** Throws a `Misfit` where a backend with typed fields would not understand the request. */
  take: (value: unknown, ids: StrictIds, field: string) => unknown;
}

export class Misfit extends Error {
  constructor(field: string, value: unknown, wanted: string) {
    super(`${field} is ${JSON.stringify(value)}, not ${wanted}`);
  }
}

const word = (value: unknown) => (typeof value === 'string' ? value : JSON.stringify(value));
const isUnset = (value: unknown) => value === null || value === undefined || value === '';
const isNone = (value: unknown) => value === null || value === undefined || value === 0;

function mapFields(record: Fields, change: (value: unknown, name: string) => unknown): Fields {
  return Object.fromEntries(Object.entries(record).map(([name, value]) => [name, change(value, name)]));
}

/** Entries of lists carry something that no app knows, and that is never the same twice. */
function entry(value: unknown, { count }: Turn): unknown {
  return isRecord(value) ? { ...value, revision: count } : value;
}

/** All that has no form of its own. */
export const plain: Form = {
  tell(value, turn) {
    if (Array.isArray(value)) return value.map((one) => entry(plain.tell(one, turn, {}), turn));
    return isRecord(value) ? mapFields(value, (one) => plain.tell(one, turn, value)) : value;
  },
  take: (value) => value,
};

/** An id that is a number, 0 for none. */
export const id: Form = {
  tell(name, { ids }) {
    if (name === undefined) return undefined;
    return isUnset(name) ? 0 : ids.numberOf(word(name));
  },
  take(value, ids, field) {
    if (isNone(value)) return value === undefined ? undefined : null;
    const name = typeof value === 'number' ? ids.nameOf(value) : undefined;
    if (name === undefined) throw new Misfit(field, value, 'a number that was given');
    return name;
  },
};

/** An id that is told as 0 also where the world leaves it out. */
export const idOrNone: Form = { ...id, tell: (name, turn, beside) => id.tell(name ?? null, turn, beside) };

/** The id as a key of a record, and so a text. */
export const keyOf = (name: string, { ids }: Turn) => String(ids.numberOf(name));

/** A record whose other fields stay as they are. */
export function record(forms: Record<string, Form>): Form {
  const formOf = (name: string) => (Object.hasOwn(forms, name) ? forms[name] : plain);
  return {
    tell(value, turn) {
      if (!isRecord(value)) return plain.tell(value, turn, {});
      // Includes fields that the world leaves out, since some are told as "none".
      return mapFields({ ...mapFields(forms, () => undefined), ...value }, (one, name) =>
        formOf(name).tell(one, turn, value),
      );
    },
    take(value, ids, field) {
      if (!isRecord(value)) return value;
      const taken = mapFields({ ...mapFields(forms, () => undefined), ...value }, (one, name) =>
        formOf(name).take(one, ids, field ? `${field}.${name}` : name),
      );
      return Object.fromEntries(Object.entries(taken).filter(([, one]) => one !== undefined));
    },
  };
}

/** A list, or a map by ids. */
export function many(form: Form): Form {
  // A table of numbers has no fields to add to.
  const tellEntry = (one: unknown, turn: Turn, beside: Fields) =>
    form === counts ? form.tell(one, turn, beside) : entry(form.tell(one, turn, beside), turn);
  return {
    tell(value, turn) {
      if (Array.isArray(value)) return value.map((one) => tellEntry(one, turn, {}));
      if (!isRecord(value)) return value;
      return Object.fromEntries(
        Object.entries(value).map(([name, one]) => [keyOf(name, turn), tellEntry(one, turn, value)]),
      );
    },
    take(value, ids, field) {
      if (Array.isArray(value)) return value.map((one, i) => form.take(one, ids, `${field}[${i}]`));
      if (!isRecord(value)) return value;
      return Object.fromEntries(
        Object.entries(value).map(([key, one]) => [
          word(id.take(Number(key), ids, `a key of ${field}`)),
          form.take(one, ids, `${field}.${key}`),
        ]),
      );
    },
  };
}

/** Numbers by ids. */
export const counts = many(plain);

/** Without a value, the field is null in one answer and missing in the next. */
export const optional = (form = plain): Form => ({
  ...form,
  tell: (value, turn, beside) =>
    isUnset(value) ? (turn.count % 2 ? null : undefined) : form.tell(value, turn, beside),
});

/** Missing in every second answer, so that the app may neither rely on it nor keep the last one. */
export const everySecond = (form = plain): Form => ({
  ...form,
  tell: (value, turn, beside) => (turn.count % 2 ? undefined : form.tell(value, turn, beside)),
});

/** In requests, an empty text may stand for "none". */
export const orEmpty = (form: Form): Form => ({
  ...form,
  take: (value, ids, field) => (value === '' ? null : form.take(value, ids, field)),
});

/** Without a value, told as the world has it: null stays null, and missing stays missing. */
export const kept = (form: Form): Form => ({
  ...form,
  tell: (value, turn, beside) => (isUnset(value) ? value : form.tell(value, turn, beside)),
});

/** Left out where it has its usual value. */
export const usually = (usual: unknown, form = plain): Form => ({
  ...form,
  tell: (value, turn, beside) =>
    JSON.stringify(value) === JSON.stringify(usual) ? undefined : form.tell(value, turn, beside),
});

/** A record that leaves out all that is off or empty, except what has a form. */
export function sparse(forms: Record<string, Form> = {}): Form {
  const told = record(forms);
  const isSaid = (value: unknown, name: string) => name in forms || (value !== false && !isUnset(value));
  return {
    ...told,
    tell: (value, turn, beside) =>
      told.tell(
        isRecord(value) ? mapFields(value, (one, name) => (isSaid(one, name) ? one : undefined)) : value,
        turn,
        beside,
      ),
  };
}

/** A form that requests don't bring, or bring back as it was told. */
const told = (tell: Form['tell']): Form => ({ ...plain, tell });

/** Never told to the app. */
export const untold = told((_, { count }) => (count % 2 ? null : undefined));
export const sum = told((value) => (typeof value === 'number' ? value.toFixed(2) : value));
export const moment = told((value) => (isUnset(value) ? value : new Date(word(value)).toUTCString()));
/** A number that customers know an order by, unless letters stand in it. */
export const code = told((value) => (/^\d+$/.test(word(value)) ? Number(value) : value));
export const lowerCase = told((value) => word(value).toLowerCase());

export const flag: Form = {
  tell: (value) => (typeof value === 'boolean' ? Number(value) : value),
  take: (value) => (value === 0 || value === 1 ? value === 1 : value),
};

export const day: Form = {
  tell: (value) => `${word(value)} 00:00:00`,
  take: (value) => (typeof value === 'string' ? value.slice(0, 10) : value),
};
