import { Injectable, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { fromEvent, startWith } from 'rxjs';
import { BrowserPreferences } from '../platform/preferences.plugin';
import { GuidService } from '../storage/guid.service';
import { EventSender } from './event-sender';
import type { EcomEvent } from './marketing-events.records';

/** How long an unsent form is kept: later nobody answers it any more. */
const LONGEST_MS = 14 * 86_400_000;

/** The browser's own store, on phones as well: they read all of their settings at each start, and photos are large. */
@Injectable({ providedIn: 'root' })
export class FormStore extends BrowserPreferences {
  constructor() {
    super();
    void this.configure({ group: 'UnsentForms' });
  }
}

/**
 * Keeps what customers have filled in on the device until the events service has it, over a closed app and a logout. It
 * is tried at once, at each start and when the network returns. To have it twice is better than not at all.
 */
@Injectable({ providedIn: 'root' })
export class FormOutboxService {
  private readonly formStore = inject(FormStore);
  private readonly guidService = inject(GuidService);
  private readonly sender = inject(EventSender);

  constructor() {
    fromEvent(window, 'online')
      .pipe(startWith(null), takeUntilDestroyed())
      .subscribe(() => void this.sendAll());
  }

  async submit(form: EcomEvent): Promise<void> {
    const key = `${Date.now()} ${this.guidService.random()}`;
    await this.formStore.set({ key, value: JSON.stringify(form) }).catch((error: unknown) => {
      // On a full device the form is sent once, without a copy to try again with.
      console.error('[FormOutboxService]', error);
    });
    await this.send(key, form);
  }

  private async sendAll(): Promise<void> {
    const { keys } = await this.formStore.keys();
    for (const key of keys) {
      const { value } = await this.formStore.get({ key });
      if (Date.now() - Number.parseInt(key) > LONGEST_MS) await this.formStore.remove({ key });
      else if (value) await this.send(key, JSON.parse(value) as EcomEvent);
    }
  }

  private async send(key: string, form: EcomEvent): Promise<void> {
    if (await this.sender.sendBatch([form])) await this.formStore.remove({ key });
  }
}
