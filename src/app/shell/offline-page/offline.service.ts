import { Injectable, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { distinctUntilChanged, filter, firstValueFrom, map, of, race, switchMap, timer } from 'rxjs';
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
  private readonly isNetworkGone$ = inject(NetworkStateService)
    .networkStatus()
    .pipe(
      map((status) => status === NetworkStatus.Error),
      distinctUntilChanged(),
    );
  private readonly isNetworkLost = toSignal(
    this.isNetworkGone$.pipe(
      switchMap((isGone) => (isGone ? timer(MOMENT_MS).pipe(map(() => true)) : of(false))),
    ),
    { initialValue: false },
  );
  /** The backend has told this start nothing yet. */
  readonly isStartLost = signal(false);
  readonly isOffline = computed(() => this.isStartLost() || this.isNetworkLost());

  /** Tells a lost connection that comes back in a moment, which this waits for, from any other trouble. */
  async isBackSoon(): Promise<boolean> {
    if (!(await firstValueFrom(this.isNetworkGone$))) return false;
    const isBack$ = this.isNetworkGone$.pipe(
      filter((isGone) => !isGone),
      map(() => true),
    );
    return firstValueFrom(race(isBack$, timer(MOMENT_MS).pipe(map(() => false))));
  }
}
