/*
 * Tells whether the device is connected, on request and on each change. In the browser both ways
 * read the same getter, so an event and a `getStatus` call at that moment agree.
 */
import { Injectable, inject } from '@angular/core';
import { BrowserEvents, EventPlugin } from './plugin-events';
import { ShellService } from './shell.service';

export interface ConnectionStatus {
  connected: boolean;
  /** "none" without a connection. */
  connectionType: string;
}

@Injectable({
  providedIn: 'root',
  useFactory: () =>
    inject(ShellService).plugin('Network', () => new BrowserNetwork(), { answersAtOnce: true }),
})
export abstract class NetworkPlugin extends EventPlugin<{ networkStatusChange: ConnectionStatus }> {
  abstract getStatus(): Promise<ConnectionStatus>;
}

class BrowserNetwork
  extends BrowserEvents<{ networkStatusChange: ConnectionStatus }>
  implements NetworkPlugin
{
  constructor() {
    super();
    for (const change of ['online', 'offline']) {
      // The status is read when the event fires, not when the listener is added.
      window.addEventListener(change, () => this.notifyListeners('networkStatusChange', this.status));
    }
  }

  async getStatus(): Promise<ConnectionStatus> {
    return this.status;
  }

  private get status(): ConnectionStatus {
    const connected = navigator.onLine;
    // `onLine` says whether there is a connection but not of what kind, hence "unknown".
    return { connected, connectionType: connected ? 'unknown' : 'none' };
  }
}
