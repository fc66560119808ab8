import { Injectable, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { distinctUntilChanged, map, of, switchMap, timer } from 'rxjs';
import { OrderCodeStateService } from '../../balance-card/order-code/order-code-state.service';
import { NetworkStatus } from '../../core/codes/app-codes';
import { NetworkStateService } from '../../core/network/network-state.service';

/**
 * How long the network may be gone before the app says so. Lifts and tunnels take it away for a moment, and whoever is
 * typing then goes on.
 */
const MOMENT_MS = 3000;

/** Knows when the app can do nothing without a connection. */
@Injectable({ providedIn: 'root' })
export class OfflineService {
  private readonly orderCodeStateService = inject(OrderCodeStateService);
  private readonly isNetworkLost = toSignal(
    inject(NetworkStateService)
      .networkStatus()
      .pipe(
        map((status) => status === NetworkStatus.Error),
        distinctUntilChanged(),
        switchMap((isGone) => (isGone ? timer(MOMENT_MS).pipe(map(() => true)) : of(false))),
      ),
    { initialValue: false },
  );
  /** The start had no connection: the app begins anew when there is one. */
  readonly isStartLost = signal(false);
  /** Never over an open till code, which needs no network. */
  readonly isOffline = computed(
    () => this.isStartLost() || (this.isNetworkLost() && !this.orderCodeStateService.$isOnScreen()),
  );
}
