/*
 * Puts the network status from the store into forms that callers can read, watch or await, and
 * writes reports about the connection back as actions.
 */
import { Injectable, inject } from '@angular/core';
import { Observable, filter, firstValueFrom, map, pairwise } from 'rxjs';
import { NetworkStatus } from '../codes/app-codes';
import { Store } from '../store/store';
import { NetworkState, SetNetworkError, SetNetworkOk, SetNetworkSlow } from './network.state';

@Injectable({ providedIn: 'root' })
export class NetworkStateService {
  private readonly store = inject(Store);

  get status(): NetworkStatus {
    return this.store.selectSnapshot(NetworkState).status;
  }

  networkStatus(): Observable<NetworkStatus> {
    return this.store.select(NetworkState, ({ status }) => status);
  }

  /** Resolves at once, or with the return of the network. */
  async connected(): Promise<void> {
    // A slow network counts as connected; only `Error` keeps the caller waiting.
    await firstValueFrom(this.networkStatus().pipe(filter((status) => status !== NetworkStatus.Error)));
  }

  /** Tells each time that the connection is back. */
  returned(): Observable<void> {
    // Compares neighbouring values: Ok, Error, Slow emits once, at Slow. The first value alone
    // emits nothing.
    return this.networkStatus().pipe(
      pairwise(),
      filter(([last]) => last === NetworkStatus.Error),
      map(() => undefined),
    );
  }

  updateNetworkStatus(connected: boolean, slow: boolean): void {
    // A lost connection outweighs slowness: false and true give `Error`.
    this.store.dispatch(!connected ? SetNetworkError() : slow ? SetNetworkSlow() : SetNetworkOk());
  }
}
