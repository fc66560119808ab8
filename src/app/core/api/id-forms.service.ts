import { Injectable, inject } from '@angular/core';
import { SettingsService } from '../storage/settings.service';

const idName = /(^id|_id|Id)$/;
const idListName = /(^ids|_ids|Ids)$/;
/** In requests the photos of a rating are named by their ids, too. */
const sentListName = /(^ids|_ids|Ids|^images)$/;
/** These come from the phone or from other services, which have forms of their own. */
const foreignIdName = /^device_?id$/i;
/** Everything has one of these, so it tells nothing of the others. */
const commonName = /^(ids?|images)$/;
/** A longer one, or one that begins with a zero, would not come back from a number as it was. */
const isWholeNumber = (id: string) => String(Number(id)) === id && Number.isSafeInteger(Number(id));

/**
 * What stands in for "id" where it is that of a dish: in answers it has a price, in orders it is among the items. Those
 * have no better name, and an address or a part of the main page may have the same digits.
 */
const dishName = 'dish_id';
const keyOf = (id: string, name: string) => (name === dishName ? `${name} ${id}` : id);

/** Cafés, brands and menus have texts of digits, which something else may have as a number. */
const textName = /(sale_?point|brand|showcase)_?ids?$/i;

const settingName = 'numberIds';
/** A few orders' worth of what the device may name before the backend has named it anew. */
const KEPT = 200;

/**
 * Ids are texts in the app: some operations give one as a number that others give as a text, and compared they would
 * differ. A backend with typed fields wants them back as it has sent them, so this remembers which were numbers: all of
 * this run, and from one run to the next those that the app has sent, such as the chosen address. Where all ids of a
 * name were numbers, such as `order_id`, one that only the last run has seen is, too, or that a café has as well.
 */
@Injectable({ providedIn: 'root' })
export class IdFormsService {
  private readonly settingsService = inject(SettingsService);
  /** By id, as it came last, and by name. */
  private readonly wereNumbers = new Map<string, boolean>();
  private hasNumbers = false;
  private readonly texts = new Set<string>();
  /** No run before this one has remembered any. */
  private isFirstRun?: boolean;

  /** Turns the ids of an answer into texts, in place. */
  toTexts(record: object): void {
    const members = record as Record<string, unknown>;
    for (const [name, value] of Object.entries(members)) {
      if (Array.isArray(value) && idListName.test(name)) {
        members[name] = value.map((id) => this.toText(id, name)).filter((id) => id !== null);
      } else if (typeof value === 'object' && value) {
        this.toTexts(value);
      } else if (idName.test(name)) {
        members[name] = this.toText(value, name === 'id' && 'price' in members ? dishName : name);
      }
    }
  }

  /** A copy of a request in which each id has the form that the backend gave it. */
  toSentForms(request: object): object {
    const kept = this.kept;
    // Most backends have only texts, and forms with pictures are no JSON.
    if (request instanceof FormData || (!this.hasNumbers && !kept.length)) return request;
    const numbers = new Set(kept);
    const toSentForm = (id: unknown, name: string) => {
      if (typeof id !== 'string' || !isWholeNumber(id) || !this.isNumber(id, name, numbers)) return id;
      numbers.add(keyOf(id, name));
      return Number(id);
    };
    const give = (record: object, isOrdered: boolean) => {
      const members = record as Record<string, unknown>;
      for (const [name, value] of Object.entries(members)) {
        if (Array.isArray(value) && sentListName.test(name)) {
          members[name] = value.map((id) => toSentForm(id, name));
        } else if (typeof value === 'object' && value) {
          give(value, isOrdered || (name === 'items' && Array.isArray(value)));
        } else if (idName.test(name) && !foreignIdName.test(name)) {
          members[name] = toSentForm(value, isOrdered && name === 'id' ? dishName : name);
        }
      }
    };
    const copy = JSON.parse(JSON.stringify(request)) as object;
    give(copy, false);
    if (numbers.size > kept.length) this.keep(numbers);
    return copy;
  }

  private isNumber(id: string, name: string, kept: ReadonlySet<string>): boolean {
    if (this.wereNumbers.get(name) ?? kept.has(name)) return true;
    if (textName.test(name) && this.texts.has(id)) return false;
    const isLikeOthers = !!this.isFirstRun && this.hasNumbers && !this.texts.size;
    // One that was stored before the app remembered any is what all others are.
    return this.wereNumbers.get(name === dishName ? name : id) ?? (kept.has(keyOf(id, name)) || isLikeOthers);
  }

  private toText(id: unknown, name: string): unknown {
    // Where ids are numbers, 0 stands for none.
    if (id === 0) return null;
    if (typeof id === 'number') {
      this.hasNumbers = true;
      this.learn(String(id), name, true);
      return String(id);
    }
    if (typeof id === 'string' && isWholeNumber(id)) {
      this.texts.add(id);
      this.learn(id, name, false);
    }
    return id;
  }

  private learn(id: string, name: string, isNumber: boolean): void {
    this.isFirstRun ??= !this.kept.length;
    this.wereNumbers.set(id, isNumber);
    if (commonName.test(name)) return;
    // An order may be stored, and first be asked for in the next run.
    const isNews = isNumber && !this.wereNumbers.has(name) && !this.kept.includes(name);
    if (isNews) this.keep([...this.kept, name]);
    this.wereNumbers.set(name, isNumber && this.wereNumbers.get(name) !== false);
  }

  private keep(numbers: Iterable<string>): void {
    void this.settingsService.set(settingName, JSON.stringify([...numbers].slice(-KEPT)));
  }

  private get kept(): string[] {
    const text = this.settingsService.get(settingName);
    return typeof text === 'string' ? (JSON.parse(text) as string[]) : [];
  }
}
