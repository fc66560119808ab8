import { Injectable, inject } from '@angular/core';
import { filter, firstValueFrom } from 'rxjs';
import { untilDone } from '../../core/api/until-done';
import { CodeLoaderService } from '../../core/navigation/code-loader.service';
import { fetchOverlays } from '../../core/overlay/toolkit-overlays';
import { AppLoadingStateService } from '../../core/platform/app-loading-state.service';
import { idle } from '../../core/start/idle';
import { StartProgressService } from '../../core/start/start-progress.service';
import { GlobalWindowToken } from '../../core/start/tokens';
import { subjects } from '../subjects';

/**
 * Fetches every page and sheet as soon as the first screen stands, so that none of them waits for the network
 * when it is opened.
 */
@Injectable({ providedIn: 'root' })
export class PreloadService {
  private readonly appLoadingStateService = inject(AppLoadingStateService);
  private readonly codeLoaderService = inject(CodeLoaderService);
  private readonly globalWindow = inject(GlobalWindowToken);
  private readonly startProgressService = inject(StartProgressService);

  async preloadAll(): Promise<void> {
    // The first screen may show before the start has ended, whose requests come first.
    await this.startProgressService.started.ready();
    await firstValueFrom(
      this.appLoadingStateService.isSplashScreenVisible$.pipe(filter((isVisible) => !isVisible)),
    );
    const addTheme = () => this.codeLoaderService.addScreenTheme();
    // One after the other, so that what the customer opens himself has the line.
    for (const fetch of [fetchOverlays, addTheme, ...Object.values(subjects)]) {
      await idle(this.globalWindow);
      await untilDone<unknown>(fetch);
    }
  }
}
