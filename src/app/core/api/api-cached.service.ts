import { Injectable, inject } from '@angular/core';
import { ReadyServiceBase } from '../start/ready-service.base';
import { CacheService } from './cache.service';

/** What the app knows without asking: the last answers that it starts with, and that screens need offline. */
@Injectable({ providedIn: 'root' })
export class ApiCachedService extends ReadyServiceBase {
  protected readonly serviceName = 'ApiCachedService';

  private readonly cacheService = inject(CacheService);

  constructor() {
    super([]);
  }

  appStart(): Promise<unknown> {
    return this.cacheService.getRecord('app-start');
  }

  mainMenu(): Promise<unknown> {
    return this.cacheService.getRecord('main-menu');
  }

  mainPage(): Promise<unknown> {
    return this.cacheService.getRecord('main-page');
  }

  buyerInfo(): Promise<unknown> {
    return this.cacheService.getRecord('buyer-info');
  }
}
