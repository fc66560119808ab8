import { Injectable, inject } from '@angular/core';
import { PlatformService } from '../../core/platform/platform.service';
import { ReadyServiceBase } from '../../core/start/ready-service.base';

/** Hooks for what a shell must set up before the app goes on. */
@Injectable({ providedIn: 'root' })
export class PlatformConfigService extends ReadyServiceBase {
  protected readonly serviceName = 'PlatformConfigService';

  constructor() {
    super([inject(PlatformService)]);
  }

  configure(): void {}

  async configurePlugins(): Promise<void> {
    await this.ready();
  }
}
