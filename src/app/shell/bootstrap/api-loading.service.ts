import { Injectable, inject } from '@angular/core';
import { filter, firstValueFrom } from 'rxjs';
import { LoadingController } from '../../core/overlay/toolkit-overlays';
import { AppLoadingStateService } from '../../core/platform/app-loading-state.service';

/** Keeps one loading overlay at hand for the whole run. */
@Injectable({ providedIn: 'root' })
export class ApiLoadingService {
  loading?: HTMLIonLoadingElement;
  private readonly appLoading = inject(AppLoadingStateService);
  private readonly controller = inject(LoadingController);

  async init(): Promise<void> {
    // Under the splash nobody would see it, and the first screen needs the network for itself.
    await firstValueFrom(this.appLoading.isSplashScreenVisible$.pipe(filter((isVisible) => !isVisible)));
    this.loading ??= await this.controller.create({ animated: false, mode: 'ios', duration: 1000 });
  }
}
