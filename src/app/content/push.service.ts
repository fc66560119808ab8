import { Injectable, inject } from '@angular/core';
import { PlatformService } from '../core/platform/platform.service';

@Injectable({ providedIn: 'root' })
export class PushService {
  private readonly platform = inject(PlatformService);

  init(): void {}

  /** On iOS the system, not the app, decides whether a support command reaches a sleeping app. */
  supportCommandAlive(): boolean {
    return !this.platform.isIos;
  }
}
