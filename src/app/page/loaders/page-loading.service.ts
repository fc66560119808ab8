import { Injectable, computed, signal } from '@angular/core';
import { Observable, defer, finalize } from 'rxjs';

/** Knows whether a page that was asked for is still waiting for its data. */
@Injectable({ providedIn: 'root' })
export class PageLoadingService {
  private readonly $loads = signal(0);
  readonly $isLoading = computed(() => this.$loads() > 0);

  /** Counts a load while it runs. Guards give it to the router, which drops it when another page opens first. */
  during<Answer>(load: () => Promise<Answer>): Observable<Answer> {
    return defer(() => {
      this.$loads.update((count) => count + 1);
      return load();
    }).pipe(finalize(() => this.$loads.update((count) => count - 1)));
  }
}
