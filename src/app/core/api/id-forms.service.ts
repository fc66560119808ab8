import { Injectable, inject } from '@angular/core';
import { SettingsService } from '../storage/settings.service';

const idName = /(^id|_id|Id)$/;
const idListName = /(^ids|_ids|Ids)$/;
/** These come from the phone or from other services, which have forms of their own. */
const foreignIdName = /^device_?id$/i;
/** Also when it was too long for a number, or began with a zero, it would not come back as it was. */
const isWholeNumber = (id: string) => String(Number(id)) === id && Number.isSafeInteger(Number(id));

const settingName = 'hasNumberIds';

/**
 * Ids are texts in the app: some operations give one as a number that others give as a text, and compared they would
 * differ. A backend with typed fields wants them back as it has sent them, so this remembers which were numbers.
 */
@Injectable({ providedIn: 'root' })
export class IdFormsService {
  private readonly settingsService = inject(SettingsService);
  private readonly wereNumbers = new Map<string, boolean>();

  /** Turns the ids of an answer into texts, in place. */
  toTexts(record: object): void {
    const members = record as Record<string, unknown>;
    for (const [name, value] of Object.entries(members)) {
      if (Array.isArray(value) && idListName.test(name)) {
        members[name] = value.map((id) => this.toText(id)).filter((id) => id !== null);
      } else if (typeof value === 'object' && value) {
        this.toTexts(value);
      } else if (idName.test(name)) {
        members[name] = this.toText(value);
      }
    }
  }

  /** A copy of a request in which each id has the form that the backend gave it. */
  toSentForms(request: object): object {
    // Most backends have only texts, and forms with pictures are no JSON.
    if (request instanceof FormData || !this.hasNumbers) return request;
    const text = JSON.stringify(request, (name, value: unknown) => {
      if (Array.isArray(value) && idListName.test(name)) return value.map((id) => this.toSentForm(id));
      return idName.test(name) && !foreignIdName.test(name) ? this.toSentForm(value) : value;
    });
    return JSON.parse(text) as object;
  }

  private toText(id: unknown): unknown {
    // Where ids are numbers, 0 stands for none.
    if (id === 0) return null;
    if (typeof id === 'number') this.learn(String(id), true);
    else if (typeof id === 'string' && isWholeNumber(id)) this.learn(id, false);
    return typeof id === 'number' ? String(id) : id;
  }

  private toSentForm(id: unknown): unknown {
    if (typeof id !== 'string' || !isWholeNumber(id)) return id;
    // One that was stored long ago has the form of all others.
    return (this.wereNumbers.get(id) ?? this.hasNumbers) ? Number(id) : id;
  }

  private learn(id: string, isNumber: boolean): void {
    this.wereNumbers.set(id, isNumber);
    if (isNumber && !this.hasNumbers) void this.settingsService.set(settingName, true);
  }

  private get hasNumbers(): boolean {
    return !!this.settingsService.get(settingName);
  }
}
