import { DestroyRef, Injectable, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { distinctUntilChanged, filter, map, skip } from 'rxjs';
import { NetworkStatus } from '../codes/app-codes';
import { NetworkStateService } from '../network/network-state.service';
import { BrowserPreferences } from '../platform/preferences.plugin';
import { GuidService } from '../storage/guid.service';
import { EventSender } from './event-sender';
import type { EcomEvent } from './marketing-events.records';
import { workAlone } from './work-alone';

const FIRST_PAUSE_MS = 5000;
const LONGEST_PAUSE_MS = 600_000;
/** How long an unsent form is kept: later nobody answers it any more. */
const MOST_DAYS = 14;
const MOST_FORMS = 20;
/** Length of all kept forms together: photos go along with some. */
const MOST_LETTERS = 40_000_000;

/** The browser's own store, on phones as well: they read all of their settings at each start, and photos are large. */
@Injectable({ providedIn: 'root' })
export class FormStore extends BrowserPreferences {
  constructor() {
    super();
    void this.configure({ group: 'UnsentForms' });
  }
}

/**
 * Keeps what customers have filled in on the device until the events service has it: over a failed request, a closed
 * app and a logout. A form whose answer got lost is sent once more, just as it was: the service can see by that whether
 * it has it already, and to have it twice is better than not at all.
 */
@Injectable({ providedIn: 'root' })
export class FormOutboxService {
  private readonly formStore = inject(FormStore);
  private readonly guidService = inject(GuidService);
  private readonly networkStateService = inject(NetworkStateService);
  private readonly sender = inject(EventSender);
  /** Those of this run: a full device takes no more. */
  private readonly forms = new Map<string, string>();
  private pause = FIRST_PAUSE_MS;
  private timer?: ReturnType<typeof setTimeout>;

  constructor() {
    inject(DestroyRef).onDestroy(() => clearTimeout(this.timer));
    this.networkStateService
      .networkStatus()
      .pipe(
        map(() => this.isOffline),
        distinctUntilChanged(),
        skip(1),
        filter((isOffline) => !isOffline),
        takeUntilDestroyed(),
      )
      .subscribe(() => {
        this.pause = FIRST_PAUSE_MS;
        void this.sendAll();
      });
    // What earlier runs have left can wait until the first screen has all that it needs.
    this.sendLater();
  }

  async submit(form: EcomEvent): Promise<void> {
    const text = JSON.stringify(form);
    const key = [Date.now(), text.length, this.guidService.random()].join(' ');
    this.forms.set(key, text);
    this.formStore.set({ key, value: text }).catch((error: unknown) => {
      console.error('[FormOutboxService] A form lasts only as long as the app is open', error);
    });
    if (this.isOffline) return void this.tidy();
    // At once, whatever older ones are still on their way.
    if (await this.send(key)) return;
    this.pause = FIRST_PAUSE_MS;
    this.sendLater();
  }

  private get isOffline(): boolean {
    return this.networkStateService.status === NetworkStatus.Error;
  }

  private sendLater(): void {
    clearTimeout(this.timer);
    this.timer = setTimeout(() => void this.sendAll(), this.pause);
    this.pause = Math.min(2 * this.pause, LONGEST_PAUSE_MS);
  }

  private async sendAll(): Promise<void> {
    let areAllSent = true;
    for (const key of await this.tidy()) {
      if (this.isOffline) return;
      areAllSent = (await this.send(key)) && areAllSent;
    }
    if (areAllSent) this.pause = FIRST_PAUSE_MS;
    else this.sendLater();
  }

  /** Tells whether nothing is left to do. Another tab may be sending the same form. */
  private async send(key: string): Promise<boolean> {
    const isDone = await workAlone(key, async () => {
      const text = this.forms.get(key) ?? (await this.formStore.get({ key })).value;
      if (text && !(await this.sender.sendBatch([JSON.parse(text) as EcomEvent]))) return false;
      await this.remove(key);
      return true;
    });
    return isDone ?? true;
  }

  /** Gives the forms that are worth keeping, the smallest first: a photo must not hold up a phone number. */
  private async tidy(): Promise<string[]> {
    const stored = await this.formStore.keys().catch(() => ({ keys: [] }));
    const keys = [...new Set([...this.forms.keys(), ...stored.keys])].sort().reverse();
    const oldest = Date.now() - MOST_DAYS * 86_400_000;
    const lengthOf = (key: string) => Number(key.split(' ')[1]);
    let letters = 0;
    const kept = keys.filter((key, index) => {
      letters += lengthOf(key);
      return Number.parseInt(key) > oldest && index < MOST_FORMS && (!index || letters <= MOST_LETTERS);
    });
    await Promise.all(keys.filter((key) => !kept.includes(key)).map((key) => this.remove(key)));
    return kept.sort((a, b) => lengthOf(a) - lengthOf(b));
  }

  private async remove(key: string): Promise<void> {
    this.forms.delete(key);
    await this.formStore
      .remove({ key })
      .catch((error: unknown) => console.error('[FormOutboxService]', error));
  }
}
