import { Injectable, inject } from '@angular/core';
import { Subject, filter, firstValueFrom, merge, throwError, timeout } from 'rxjs';
import { ApiHelperService } from '../../core/api/api-helper.service';
import {
  type ApiResponseEnvelope,
  type ConnectionWarning,
  isRefusal,
} from '../../core/api/records/api-response-envelope';
import { AppStateService } from '../../core/app-state/app-state.service';
import { AuthService } from '../../core/auth/auth.service';
import { PlatformService } from '../../core/platform/platform.service';
import { ReadyServiceBase } from '../../core/start/ready-service.base';
import { SettingsService } from '../../core/storage/settings.service';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { type ServerStateItems, readServerState } from './server-state-items';

/** How long a change waits for the answer to the one before, and an order for its own. */
const patienceMs = 15_000;
/** Both are removed with all else that belongs to the customer when he logs out. */
const unsentName = 'unsentOrderState';
const copyName = 'orderState';

/**
 * The backend's copy of the order's context. Orders are priced and placed by it, so it must hold what the
 * customer sees: writes go out one at a time and never overtake one another, and `settled` tells whether all
 * of them have arrived. What has not when the app ends goes out at its next start: nobody who has seen his new
 * address in the order looks whether it is still there.
 */
@Injectable({ providedIn: 'root' })
export class ServerStateService extends ReadyServiceBase {
  protected readonly serviceName = 'ServerStateService';

  private readonly apiHelperService = inject(ApiHelperService);
  private readonly appStateService = inject(AppStateService);
  private readonly authService = inject(AuthService);
  private readonly settingsService = inject(SettingsService);
  private readonly variablesStateService = inject(VariablesStateService);

  /** Every item as it was set last. */
  private latest: ServerStateItems = {};
  /** The items that the backend is not known to hold as they were set last. */
  private readonly open = new Map<string, { failure?: unknown }>();
  /** Every answer that says so, also when nobody waits for it any more. */
  private readonly taken$ = new Subject<ApiResponseEnvelope>();
  private reading: Promise<ServerStateItems> | null = null;
  private nextWrite: Promise<ApiResponseEnvelope> | null = null;
  private lastWrite: Promise<unknown> = Promise.resolve();
  private isResumed = false;

  constructor() {
    super([inject(ApiHelperService), inject(PlatformService)]);
  }

  /** Callers may leave the result alone: a write that fails is told by `settled`. */
  set(items: ServerStateItems): Promise<ApiResponseEnvelope> {
    this.appStateService.setReadyToDisplayState();
    this.resume();
    return this.enqueue(items);
  }

  /** Costs no request when the backend holds it already. */
  ensure(items: ServerStateItems): void {
    const isHeld = ([key, value]: [string, unknown]) =>
      !this.open.has(key) && this.latest[key as keyof ServerStateItems] === value;
    if (!Object.entries(items).every(isHeld)) void this.set(items);
  }

  /** Whether the backend is known to hold the items as they were set last. */
  isHeld(...names: (keyof ServerStateItems)[]): boolean {
    return !names.some((name) => this.open.has(name));
  }

  /** With what has been set here: that is newer than an answer which was on its way meanwhile. */
  async get(): Promise<ServerStateItems> {
    this.resume();
    // City and cart ask at the same time, and a browser sends the second of two equal requests after the first.
    this.reading ??= this.read().finally(() => (this.reading = null));
    return { ...(await this.reading), ...this.latest };
  }

  /**
   * Resolves once the backend holds everything that was set. While it does not, an order would go by another
   * type, address or time than on the screen: then it rejects with the failure, to be shown to the customer.
   */
  async settled(): Promise<void> {
    await this.allWritten();
    if (this.open.size) {
      // Without another try the customer would have to change each of them before he could order, also those
      // that were refused only because they shared a request with another.
      await this.set(this.latestOf(this.open.keys())).catch(() => undefined);
      await this.allWritten();
    }
    const failed = [...this.open.values()].find(({ failure }) => failure);
    if (failed) throw failed.failure;
    // The customer has changed his mind once more.
    if (this.open.size) await this.settled();
  }

  /**
   * For an order, which goes by the backend's copy: it leaves once that holds everything, and what the customer changes
   * meanwhile reaches it only after the answer.
   */
  async hold<Result>(work: () => Promise<Result>): Promise<Result> {
    do await this.settled();
    while (this.open.size);
    const result = work();
    this.lastWrite = result.catch(() => undefined);
    return result;
  }

  /**
   * Only this device changes what the backend holds for it. Where a start gets no answer, it goes on with what it knows:
   * without that, who had chosen to fetch his order would find it on its way to his door.
   */
  private async read(): Promise<ServerStateItems> {
    try {
      const state = readServerState(await this.apiHelperService.get('get-state'));
      const taken = Object.keys(this.latest).filter((name) => !this.open.has(name));
      this.keepCopy({ ...state, ...this.latestOf(taken) });
      return state;
    } catch (failure) {
      const copy = this.readCopy();
      if (isRefusal(failure) || !copy) throw failure;
      return copy;
    }
  }

  private readCopy(): ServerStateItems | null {
    const copy = this.settingsService.getRecord<object>(copyName);
    return copy && readServerState(copy);
  }

  private keepCopy(state: ServerStateItems): void {
    if (this.authService.isLogged) void this.settingsService.set(copyName, JSON.stringify(state));
  }

  private enqueue(items: ServerStateItems): Promise<ApiResponseEnvelope> {
    this.latest = { ...this.latest, ...items };
    for (const key of Object.keys(items)) this.open.set(key, {});
    this.keepUnsent();
    if (!this.nextWrite) {
      // One choice of the customer sets several items, one after another: they share a request.
      this.nextWrite = this.lastWrite.then(() => this.write());
      this.lastWrite = this.nextWrite.catch(() => undefined);
    }
    return this.nextWrite;
  }

  /** Once in each run, before anything newer. */
  private resume(): void {
    if (this.isResumed) return;
    this.isResumed = true;
    const unsent = this.settingsService.getRecord<ServerStateItems>(unsentName);
    if (unsent) void this.enqueue(unsent);
  }

  private keepUnsent(): void {
    const keys = [...this.open].filter(([, { failure }]) => !isRefusal(failure)).map(([key]) => key);
    if (keys.length && this.authService.isLogged) {
      void this.settingsService.set(unsentName, JSON.stringify(this.latestOf(keys)));
    } else if (this.settingsService.get(unsentName)) {
      void this.settingsService.remove(unsentName);
    }
  }

  private async allWritten(): Promise<void> {
    let write;
    do {
      write = this.lastWrite;
      await write;
    } while (write !== this.lastWrite);
  }

  private async write(): Promise<ApiResponseEnvelope> {
    this.nextWrite = null;
    // With what got no answer before. What was refused would be refused again; only another value can help.
    const writing = [...this.open].filter(([, { failure }]) => !isRefusal(failure));
    // An answer that came late may have settled all of it meanwhile.
    if (!writing.length) return { success: true };
    try {
      return await this.send(this.latestOf(writing.map(([key]) => key)));
    } catch (failure) {
      for (const [, item] of writing) item.failure = failure;
      this.keepUnsent();
      throw failure;
    }
  }

  /** Slow is not lost: an answer counts whenever it comes, for whoever waits for the same values by then. */
  private send(items: ServerStateItems): Promise<ApiResponseEnvelope> {
    const request = this.apiHelperService.post('set-state', { items });
    request.then(
      (answer) => {
        this.take(items);
        this.taken$.next(answer);
      },
      () => undefined,
    );
    const isTaken = () => Object.keys(items).every((key) => !this.open.has(key));
    return firstValueFrom(
      merge(request, this.taken$.pipe(filter(isTaken))).pipe(
        timeout({ first: patienceMs, with: () => throwError(() => this.getConnectionWarning()) }),
      ),
    );
  }

  private take(items: ServerStateItems): void {
    const copy = this.readCopy();
    if (copy) this.keepCopy({ ...copy, ...items });
    const isLatest = ([key, value]: [string, unknown]) =>
      this.latest[key as keyof ServerStateItems] === value;
    const entries = Object.entries(items);
    for (const [key] of entries.filter(isLatest)) this.open.delete(key);
    this.keepUnsent();
    // A slow write may have come after newer values and replaced them.
    const outdated = entries.filter((entry) => !isLatest(entry)).map(([key]) => key);
    if (outdated.length) void this.set(this.latestOf(outdated));
  }

  private latestOf(keys: Iterable<string>): ServerStateItems {
    return Object.fromEntries([...keys].map((key) => [key, this.latest[key as keyof ServerStateItems]]));
  }

  private getConnectionWarning(): ConnectionWarning {
    return {
      error_description: this.variablesStateService.getVariable('apiHelper.checkConnectionWarning'),
      url: 'set-state',
    };
  }
}
