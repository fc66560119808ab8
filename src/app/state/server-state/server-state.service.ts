import { Injectable, inject } from '@angular/core';
import { ApiHelperService } from '../../core/api/api-helper.service';
import { type ApiResponseEnvelope, isRefusal } from '../../core/api/records/api-response-envelope';
import { AppStateService } from '../../core/app-state/app-state.service';
import { OneByOne } from '../../core/async/one-by-one';
import { AuthService } from '../../core/auth/auth.service';
import { OrderTypeValue } from '../../core/codes/order-type';
import { PlatformService } from '../../core/platform/platform.service';
import { ReadyServiceBase } from '../../core/start/ready-service.base';
import { SettingsService } from '../../core/storage/settings.service';
import { type ServerStateItems, readServerState } from './server-state-items';

/** Removed with all else that belongs to the customer when he logs out. */
const storageKey = 'orderState';
/** How long a start waits for the backend's copy. */
const PATIENCE_MS = 5000;

type ItemName = keyof ServerStateItems;

interface Kept {
  items: ServerStateItems;
  unsent: ItemName[];
}

/**
 * The backend's copy of the order's context. Orders are priced and placed by it, so it must hold what the customer
 * sees: requests go out one at a time and never overtake one another, and `settled` tells whether all has arrived. What
 * has not when the app ends goes out at its next start: nobody who has seen his new address in the order looks whether
 * it is still there.
 */
@Injectable({ providedIn: 'root' })
export class ServerStateService extends ReadyServiceBase {
  protected readonly serviceName = 'ServerStateService';

  private readonly apiHelperService = inject(ApiHelperService);
  private readonly appStateService = inject(AppStateService);
  private readonly authService = inject(AuthService);
  private readonly settingsService = inject(SettingsService);

  /** Each item as the app has set it, or as the backend has told it, whichever was later. */
  private items: ServerStateItems = {};
  /** Items that the backend may still hold with another value. */
  private readonly unsent = new Set<ItemName>();
  private readonly requests = new OneByOne();
  private reading: Promise<ServerStateItems> | null = null;
  private nextWrite: Promise<ApiResponseEnvelope> | null = null;
  private isResumed = false;

  constructor() {
    super([inject(ApiHelperService), inject(PlatformService)]);
  }

  /** Callers may leave the result alone: a write that fails is told by `settled`. */
  set(items: ServerStateItems): Promise<ApiResponseEnvelope> {
    this.appStateService.setReadyToDisplayState();
    this.resume();
    this.items = { ...this.items, ...items };
    for (const name of Object.keys(items)) this.unsent.add(name as ItemName);
    this.keep();
    return this.writeSoon();
  }

  /** Costs no request when the backend holds it already. */
  ensure(items: ServerStateItems): void {
    const names = Object.keys(items) as ItemName[];
    if (!this.isHeld(...names) || names.some((name) => this.items[name] !== items[name]))
      void this.set(items);
  }

  /** Whether the backend is known to hold the items as they were set last. */
  isHeld(...names: ItemName[]): boolean {
    return !names.some((name) => this.unsent.has(name));
  }

  /** With what has been set here: that is newer than an answer which was on its way meanwhile. */
  get(): Promise<ServerStateItems> {
    this.resume();
    // City and cart ask at the same time, and a browser sends the second of two equal requests after the first.
    this.reading ??= this.requests.run(() => this.read()).finally(() => (this.reading = null));
    // What the last run has left. The start waits for the answer, and for nothing else.
    if (this.unsent.size) void this.writeSoon();
    return this.reading;
  }

  /**
   * Resolves once the backend holds everything that was set. While it does not, an order would go by another type,
   * address or time than on the screen: then it rejects with the failure, to be shown to the customer.
   */
  async settled(): Promise<void> {
    while (this.unsent.size) await this.writeSoon();
  }

  /**
   * For who is about to order: in another window he may have chosen another place since, and the copy is the same. Where
   * his last delivery went says nothing of a pick-up, and may be gone.
   */
  sendPlaceAgain(): void {
    const isDelivery = this.items.type === OrderTypeValue.isDelivery;
    const place = isDelivery ? 'address_id' : 'takeaway_physical_sale_point_id';
    for (const name of ['type', place, 'brand_id', 'showcase_id'] as const)
      if (name in this.items) this.unsent.add(name);
  }

  /**
   * For an order, which goes by the backend's copy: it leaves once that holds everything, and what the customer changes
   * meanwhile reaches it only after the answer.
   */
  async hold<Result>(work: () => Promise<Result>): Promise<Result> {
    do await this.settled();
    while (this.unsent.size);
    return this.requests.run(work);
  }

  /**
   * Only this device changes what the backend holds for it. Where a start gets no answer, or none for a while, it goes on
   * with what it knows: without that, who had chosen to fetch his order would find it on its way to his door.
   */
  private async read(): Promise<ServerStateItems> {
    try {
      const answer = await Promise.race([
        this.apiHelperService.get('get-state'),
        new Promise((_, giveUp) => setTimeout(giveUp, PATIENCE_MS, new Error('No answer yet'))),
      ]);
      this.items = { ...readServerState(answer), ...this.getUnsent() };
      this.keep();
    } catch (failure) {
      if (isRefusal(failure) || !Object.keys(this.items).length) throw failure;
    }
    return this.items;
  }

  /** Takes up what the last run has left unsent: once, before anything is set in this run. */
  private resume(): void {
    if (this.isResumed) return;
    this.isResumed = true;
    const { items, unsent = [] } = this.settingsService.getRecord<Partial<Kept>>(storageKey) ?? {};
    this.items = readServerState(items);
    for (const name of unsent) this.unsent.add(name);
  }

  private keep(): void {
    const kept: Kept = { items: this.items, unsent: [...this.unsent] };
    if (this.authService.isLogged) void this.settingsService.set(storageKey, JSON.stringify(kept));
  }

  /** One choice of the customer sets several items, one after another: they share a request. */
  private writeSoon(): Promise<ApiResponseEnvelope> {
    this.nextWrite ??= this.requests.run(() => this.write());
    return this.nextWrite;
  }

  private async write(): Promise<ApiResponseEnvelope> {
    this.nextWrite = null;
    const items = this.getUnsent();
    const names = Object.keys(items) as ItemName[];
    // An earlier request has carried them.
    if (!names.length) return { success: true };
    const answer = await this.apiHelperService.post('set-state', { items });
    for (const name of names) if (this.items[name] === items[name]) this.unsent.delete(name);
    this.keep();
    return answer;
  }

  private getUnsent(): ServerStateItems {
    return Object.fromEntries([...this.unsent].map((name) => [name, this.items[name]]));
  }
}
