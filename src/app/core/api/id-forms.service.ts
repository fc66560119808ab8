import { Injectable, inject } from '@angular/core';
import { SettingsService } from '../storage/settings.service';
import type { Operation } from './operations';

const idName = /(^id|_id|Id)$/;
const idListName = /(^ids|_ids|Ids)$/;
/** In requests the photos of a rating are named by their ids, too. */
const sentListName = /(^ids|_ids|Ids|^images)$/;
/** These come from the phone or from other services, which have forms of their own. */
const foreignIdName = /^device_?id$/i;
/** A longer one, or one that begins with a zero, would not come back from a number as it was. */
const isWholeNumber = (id: string) => String(Number(id)) === id && Number.isSafeInteger(Number(id));

/** They stand beside the word that tells what has the id. */
const vagueWords = new Set('add data delete id info item list period read result update'.split(' '));
/** Their words tell something else. */
const kindsByName = new Map<string, string | undefined>([
  ['items', 'product'],
  ['recommend_slider_id', 'block'],
  ['button_script_action_id', 'script'],
  ['content-category', 'content'],
]);

/**
 * What has an id, in one word: `takeaway_physical_sale_point_id` is that of a "point", and so is a mere `id` in
 * `sale_points` or in the answer to "sale-point-info". Nothing where the name doesn't tell.
 */
function kindOf(name: string): string | undefined {
  // The keys of a map are ids themselves.
  if (/\d/.test(name)) return undefined;
  if (!kindsByName.has(name)) {
    const words = name.match(/[A-Z]?[a-z]+/g) ?? [];
    const things = words.map((word) => word.toLowerCase().replace(/([^s])s$/, '$1'));
    kindsByName.set(name, things.filter((thing) => !vagueWords.has(thing)).at(-1));
  }
  return kindsByName.get(name);
}

const settingName = 'idForms';

/**
 * Ids are texts in the app: some operations give one as a number that others give as a text, and compared they would
 * differ. A backend with typed fields wants them back as it has sent them, so this remembers which were numbers. Digits
 * alone don't tell, as an address may be the number 7 and a dish the text "7": what counts is the kind of thing. It is
 * remembered from run to run, because the device has ids, too, such as that of the last address.
 */
@Injectable({ providedIn: 'root' })
export class IdFormsService {
  private readonly settingsService = inject(SettingsService);
  /** By kind, whether its ids are numbers. */
  private readonly areNumbers = new Map<string, boolean>();
  /** Ids that came last in another form than the first of their kind. */
  private readonly exceptions = new Set<string>();

  /** Turns the ids of an answer into texts, in place. */
  toTexts(answer: object, operation: Operation): void {
    const known = this.areNumbers.size;
    this.readIds(answer, kindOf(operation));
    if (this.areNumbers.size > known) {
      void this.settingsService.set(settingName, JSON.stringify(this.getKnown()));
    }
  }

  /** A copy of a request in which each id has the form that the backend gave it. */
  toSentForms(request: object, operation: Operation): object {
    const known = this.getKnown();
    const forms = Object.values(known);
    // Most backends have only texts, and forms with pictures are no JSON.
    if (request instanceof FormData || !forms.includes(true)) return request;

    const toSentForm = (id: unknown, kind = '') => {
      if (typeof id !== 'string' || !isWholeNumber(id)) return id;
      // Where nothing of its kind has come yet, it is what all others are.
      const isNumber = known[kind] ?? !forms.includes(false);
      return isNumber === this.exceptions.has(`${kind} ${id}`) ? id : Number(id);
    };
    const give = (record: object, kind?: string) => {
      const members = record as Record<string, unknown>;
      for (const [name, value] of Object.entries(members)) {
        const kindOfMember = kindOf(name) ?? kind;
        if (Array.isArray(value) && sentListName.test(name)) {
          members[name] = value.map((id) => toSentForm(id, kindOfMember));
        } else if (typeof value === 'object' && value) {
          give(value, kindOfMember);
        } else if (idName.test(name) && !foreignIdName.test(name)) {
          members[name] = toSentForm(value, kindOfMember);
        }
      }
    };
    const copy = JSON.parse(JSON.stringify(request)) as object;
    give(copy, kindOf(operation));
    return copy;
  }

  private readIds(record: object, kind?: string): void {
    const members = record as Record<string, unknown>;
    for (const [name, value] of Object.entries(members)) {
      if (Array.isArray(value) && idListName.test(name)) {
        const kindOfList = kindOf(name) ?? kind;
        members[name] = value.map((id) => this.toText(id, kindOfList)).filter((id) => id !== null);
      } else if (typeof value === 'object' && value) {
        this.readIds(value, kindOf(name) ?? kind);
      } else if (idName.test(name)) {
        // Dishes stand in many places, and have a price in all of them.
        const isDish = name === 'id' && 'price' in members;
        members[name] = this.toText(value, isDish ? 'product' : (kindOf(name) ?? kind));
      }
    }
  }

  private toText(id: unknown, kind = ''): unknown {
    // Where ids are numbers, 0 stands for none.
    if (id === 0) return null;
    const isNumber = typeof id === 'number';
    const text = isNumber ? String(id) : id;
    if (typeof text === 'string' && isWholeNumber(text)) this.learn(text, kind, isNumber);
    return text;
  }

  private learn(id: string, kind: string, isNumber: boolean): void {
    const isUsual = (this.areNumbers.get(kind) ?? isNumber) === isNumber;
    if (!this.areNumbers.has(kind)) this.areNumbers.set(kind, isNumber);
    if (!isUsual) this.exceptions.add(`${kind} ${id}`);
    else if (this.exceptions.size) this.exceptions.delete(`${kind} ${id}`);
  }

  /** What this run knows, and else the last one. */
  private getKnown(): Readonly<Record<string, boolean>> {
    const ofLastRun = this.settingsService.getRecord<Record<string, boolean>>(settingName);
    return { ...ofLastRun, ...Object.fromEntries(this.areNumbers) };
  }
}
