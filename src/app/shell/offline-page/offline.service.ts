import { Injectable, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { distinctUntilChanged, map, of, switchMap, timer } from 'rxjs';
import { NetworkStatus } from '../../core/codes/app-codes';
import { NetworkStateService } from '../../core/network/network-state.service';
import { AppLoadingStateService } from '../../core/platform/app-loading-state.service';

/** Lifts and tunnels take the network away for a moment. Whoever is typing then goes on. */
const MOMENT_MS = 3000;

/** Knows when the app can do nothing without a connection. */
@Injectable({ providedIn: 'root' })
export class OfflineService {
  private readonly appLoading = inject(AppLoadingStateService);
  private readonly isNetworkLost = toSignal(
    inject(NetworkStateService)
      .networkStatus()
      .pipe(
        map((status) => status === NetworkStatus.Error),
        distinctUntilChanged(),
        switchMap((isLost) =>
          isLost && !this.isAppEmpty() ? timer(MOMENT_MS).pipe(map(() => true)) : of(isLost),
        ),
      ),
    { initialValue: false },
  );
  /** The backend has told this start nothing, so only another one helps. */
  readonly isStartLost = signal(false);
  readonly isOffline = computed(() => this.isStartLost() || this.isNetworkLost());

  private isAppEmpty(): boolean {
    return this.appLoading.$isSplashScreenVisible();
  }
}
