import { Injectable, inject } from '@angular/core';
import { ApiHelperService } from '../../core/api/api-helper.service';
import type { ApiResponseEnvelope, ConnectionWarning } from '../../core/api/records/api-response-envelope';
import { AppStateService } from '../../core/app-state/app-state.service';
import { PlatformService } from '../../core/platform/platform.service';
import { ReadyServiceBase } from '../../core/start/ready-service.base';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import type { ServerStateItems } from './server-state-items';

const writeTimeoutMs = 10_000;

/**
 * The backend's copy of the order's context. Orders are priced and placed by it, so it must hold what the
 * customer sees: writes go out one at a time and never overtake one another, and `settled` tells whether all
 * of them have arrived.
 */
@Injectable({ providedIn: 'root' })
export class ServerStateService extends ReadyServiceBase {
  protected readonly serviceName = 'ServerStateService';

  private readonly apiHelper = inject(ApiHelperService);
  private readonly appState = inject(AppStateService);
  private readonly texts = inject(VariablesStateService);

  /** Every item as it was set last. */
  private latest: ServerStateItems = {};
  /** Set since the last write went out, or sent without an answer: the next write carries all of it. */
  private unsent: ServerStateItems = {};
  private nextWrite: Promise<ApiResponseEnvelope> | null = null;
  private lastWrite: Promise<unknown> = Promise.resolve();
  /** Why the backend does not hold an item as it was set last. */
  private readonly failures = new Map<string, unknown>();

  constructor() {
    super([inject(ApiHelperService), inject(PlatformService)]);
  }

  /** Callers may leave the result alone: a write that fails is told by `settled`. */
  set(items: ServerStateItems): Promise<ApiResponseEnvelope> {
    this.appState.setReadyToDisplayState();
    this.latest = { ...this.latest, ...items };
    this.unsent = { ...this.unsent, ...items };
    if (!this.nextWrite) {
      // One choice of the customer sets several items, one after another: they share a request.
      this.nextWrite = this.lastWrite.then(() => this.write());
      this.lastWrite = this.nextWrite.catch(() => undefined);
    }
    return this.nextWrite;
  }

  /** With what this run has set: that is newer than an answer which was on its way meanwhile. */
  async get(): Promise<ApiResponseEnvelope & ServerStateItems> {
    const answer = await this.apiHelper.get<ApiResponseEnvelope & ServerStateItems>('get-state');
    return { ...answer, ...this.latest };
  }

  /**
   * Resolves once the backend holds everything that was set. While it does not, an order would go by another
   * type, address or time than on the screen: then it rejects with the failure, to be shown to the customer.
   */
  async settled(): Promise<void> {
    await this.allWritten();
    const open = Object.entries(this.latest).filter(([key]) => this.failures.has(key));
    if (open.length) {
      // Without another try the customer would have to change each of them before he could order, also those
      // that were refused only because they shared a request with another.
      await this.set(Object.fromEntries(open)).catch(() => undefined);
      await this.allWritten();
    }
    for (const failure of this.failures.values()) throw failure;
  }

  private async allWritten(): Promise<void> {
    let write;
    do {
      write = this.lastWrite;
      await write;
    } while (write !== this.lastWrite);
  }

  private async write(): Promise<ApiResponseEnvelope> {
    const items = this.unsent;
    const keys = Object.keys(items);
    this.unsent = {};
    this.nextWrite = null;
    keys.forEach((key) => this.failures.delete(key));
    try {
      return await this.send(items);
    } catch (failure) {
      keys.forEach((key) => this.failures.set(key, failure));
      // The backend would refuse the same items again; only other values can help.
      const isRefused = typeof failure === 'object' && failure && 'success' in failure;
      if (!isRefused) this.unsent = { ...items, ...this.unsent };
      throw failure;
    }
  }

  private async send(items: ServerStateItems): Promise<ApiResponseEnvelope> {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const timeout = new Promise<null>((resolve) => {
      timer = setTimeout(() => resolve(null), writeTimeoutMs);
    });
    const request = this.apiHelper.post('set-state', { items });
    const answer = await Promise.race([request, timeout]).finally(() => clearTimeout(timer));
    if (answer) return answer;

    // It may still arrive, after newer values: then those are written once more.
    const writeLatest = () => {
      const latest = Object.entries(this.latest).filter(([key]) => key in items);
      void this.set(Object.fromEntries(latest));
    };
    request.then(writeLatest, writeLatest);
    throw this.getConnectionWarning() as unknown;
  }

  private getConnectionWarning(): ConnectionWarning {
    return {
      error_description: this.texts.getVariable('apiHelper.checkConnectionWarning'),
      url: 'set-state',
    };
  }
}
