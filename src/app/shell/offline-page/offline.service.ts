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
  /** This start has only the settings of the last one, and begins anew with the connection. */
  readonly isStartLost = signal(false);
  /** Whoever stands at the till with his code open needs no network, and no other page. */
  readonly isOffline = computed(
    () => this.isStartLost() || (this.isNetworkLost() && !this.orderCodeStateService.$isOnScreen()),
  );
}
