import { Injectable, inject } from '@angular/core';
import { toObservable } from '@angular/core/rxjs-interop';
import { filter, from, fromEvent, merge, switchMap, take, timer } from 'rxjs';
import { AppLoadingStateService } from '../../core/platform/app-loading-state.service';
import { StartProgressService } from '../../core/start/start-progress.service';
import { GlobalWindowToken } from '../../core/start/tokens';
import { AppLoadingService } from '../main-page/app-loading.service';
import { OfflineService } from '../offline-page/offline.service';

/** How long the splash stays at most: menus and the till code work also while the backend takes its time. */
const LONGEST_SPLASH_MS = 5000;

/** Decides when the splash goes: once, as soon as there is something to see or to answer. */
@Injectable({ providedIn: 'root' })
export class SplashService {
  private readonly appLoadingService = inject(AppLoadingService);
  private readonly appLoadingStateService = inject(AppLoadingStateService);
  private readonly globalWindow = inject(GlobalWindowToken);
  private readonly isOffline$ = toObservable(inject(OfflineService).isOffline);
  private readonly startProgressService = inject(StartProgressService);

  init(): void {
    this.appLoadingStateService.initSplash();
    const { document } = this.globalWindow;
    const otherPageOpened$ = this.appLoadingService.isMainPageLoading().pipe(
      filter((isMainPage) => !isMainPage),
      // Until it has entered, the main page may still be there.
      switchMap(() => fromEvent(document, 'ionViewDidEnter', { capture: true })),
    );
    merge(
      from(this.startProgressService.shown.ready()),
      otherPageOpened$,
      // Under the splash nobody could answer a question, and the start may be waiting for just that.
      fromEvent(document, 'ionAlertWillPresent'),
      fromEvent(document, 'ionModalWillPresent'),
      this.isOffline$.pipe(filter(Boolean)),
      timer(LONGEST_SPLASH_MS),
    )
      .pipe(take(1))
      .subscribe(() => this.appLoadingStateService.setIsSplashScreenVisible(false));
  }
}
