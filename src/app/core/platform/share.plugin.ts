import { Injectable, inject } from '@angular/core';
import { ShellService } from './shell.service';

export interface SharedText {
  title: string;
  dialogTitle: string;
  text: string;
}

/** The phone's own way to hand something on to other apps. */
@Injectable({
  providedIn: 'root',
  useFactory: () => inject(ShellService).plugin('Share', () => new BrowserShare()),
})
export abstract class SharePlugin {
  /** Rejects when the customer shares with nobody. Where he has to pass the text on himself, that is "clipboard". */
  abstract share(shared: SharedText): Promise<{ activityType?: string }>;
}

class BrowserShare implements SharePlugin {
  async share({ title, text }: SharedText): Promise<{ activityType?: string }> {
    // Browsers allow either only in answer to a tap, so nothing may be waited for before.
    if ('share' in navigator) {
      await navigator.share({ title, text });
      return {};
    }
    await (navigator as Navigator).clipboard.writeText(text);
    return { activityType: 'clipboard' };
  }
}
