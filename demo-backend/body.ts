import { Refusal } from './operation.ts';

type Fields = Record<string, unknown>;

export function isRecord(value: unknown): value is Fields {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

/** A file from the customer's device. */
export class Upload {
  readonly type: string;
  readonly content: Buffer;

  constructor(type: string, content: Buffer) {
    this.type = type;
    this.content = content;
  }
}

/** What the app sent. Wrong input ends as a refusal that names the field, never as a crash. */
export class Body {
  readonly fields: Fields;

  constructor(fields: Fields) {
    this.fields = fields;
  }

  /** A record inside another one; anything else counts as empty. */
  static of(value: unknown): Body {
    return new Body(isRecord(value) ? value : {});
  }

  has(name: string): boolean {
    return this.fields[name] !== undefined && this.fields[name] !== null && this.fields[name] !== '';
  }

  /** A text that may be missing; ids come as texts or numbers and leave as texts. */
  optionalText(name: string): string | null {
    const value = this.fields[name];
    if (value === undefined || value === null || value === '') return null;
    if (typeof value === 'number' && Number.isFinite(value)) return String(value);
    if (typeof value === 'string' && value.length <= 10_000) return value;
    throw new Refusal(`Неверное значение поля ${name}`);
  }

  text(name: string): string {
    const value = this.optionalText(name);
    if (value === null) throw new Refusal(`Не заполнено поле ${name}`);
    return value;
  }

  optionalNumber(name: string): number | null {
    const text = this.optionalText(name);
    if (text === null) return null;
    const value = Number(text);
    if (!Number.isFinite(value)) throw new Refusal(`Поле ${name} должно быть числом`);
    return value;
  }

  number(name: string): number {
    const value = this.optionalNumber(name);
    if (value === null) throw new Refusal(`Не заполнено поле ${name}`);
    return value;
  }

  flag(name: string): boolean {
    const value = this.fields[name] ?? false;
    if (typeof value !== 'boolean') throw new Refusal(`Поле ${name} должно быть да или нет`);
    return value;
  }

  record(name: string): Fields {
    const value = this.fields[name];
    if (!isRecord(value)) throw new Refusal(`Не заполнено поле ${name}`);
    return value;
  }

  upload(name: string): Upload {
    const value = this.fields[name];
    if (!(value instanceof Upload)) throw new Refusal(`Не приложен файл ${name}`);
    return value;
  }

  list(name: string): unknown[] {
    const value = this.fields[name];
    if (!Array.isArray(value)) throw new Refusal(`Поле ${name} должно быть списком`);
    return value;
  }
}
