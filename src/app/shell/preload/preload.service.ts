import { Injectable, inject } from '@angular/core';
import { filter, firstValueFrom } from 'rxjs';
import { CodeLoaderService } from '../../core/navigation/code-loader.service';
import { NetworkStateService } from '../../core/network/network-state.service';
import { fetchOverlays } from '../../core/overlay/toolkit-overlays';
import { AppLoadingStateService } from '../../core/platform/app-loading-state.service';
import { idle } from '../../core/start/idle';
import { StartProgressService } from '../../core/start/start-progress.service';
import { GlobalWindowToken } from '../../core/start/tokens';
import { subjects } from '../subjects';

const ANOTHER_TRY_MS = 10_000;

type Fetch = () => unknown;

/**
 * Fetches every page and sheet as soon as the first screen stands, so that none of them waits for the network
 * when it is opened.
 */
@Injectable({ providedIn: 'root' })
export class PreloadService {
  private readonly appLoadingStateService = inject(AppLoadingStateService);
  private readonly codeLoaderService = inject(CodeLoaderService);
  private readonly globalWindow = inject(GlobalWindowToken);
  private readonly networkStateService = inject(NetworkStateService);
  private readonly startProgressService = inject(StartProgressService);

  async preloadAll(): Promise<void> {
    // The first screen may stand before the app has started: what it still asks for comes first.
    await this.startProgressService.started.ready();
    await firstValueFrom(
      this.appLoadingStateService.isSplashScreenVisible$.pipe(filter((isVisible) => !isVisible)),
    );
    const addTheme = () => this.codeLoaderService.addScreenTheme();
    // It tries until it succeeds, so nothing waits for it.
    void fetchOverlays();
    let missing: Fetch[] = [addTheme, ...Object.values(subjects)];
    while ((missing = await this.fetchEach(missing)).length) {
      await new Promise((resolve) => setTimeout(resolve, ANOTHER_TRY_MS));
    }
  }

  /** One after the other, so that what the customer opens himself has the line. Answers those that failed. */
  private async fetchEach(fetches: Fetch[]): Promise<Fetch[]> {
    const failed: Fetch[] = [];
    for (const fetch of fetches) {
      await this.networkStateService.connected();
      await idle(this.globalWindow);
      try {
        await fetch();
      } catch {
        // Whoever opens it before the next try is told then; until now nobody has missed it.
        failed.push(fetch);
      }
    }
    return failed;
  }
}
