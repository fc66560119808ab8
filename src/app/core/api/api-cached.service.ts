import { Injectable, inject } from '@angular/core';
import { ReadyServiceBase } from '../start/ready-service.base';
import { CacheService } from './cache.service';
import { Operation } from './operations';

/** What the app knows without asking: the last answers that it starts with, and that screens need offline. */
@Injectable({ providedIn: 'root' })
export class ApiCachedService extends ReadyServiceBase {
  protected readonly serviceName = 'ApiCachedService';

  private readonly cacheService = inject(CacheService);

  constructor() {
    super([]);
  }

  appStart(): Promise<unknown> {
    return this.read('app-start');
  }

  mainMenu(): Promise<unknown> {
    return this.read('main-menu');
  }

  mainPage(): Promise<unknown> {
    return this.read('main-page');
  }

  buyerInfo(): Promise<unknown> {
    return this.read('buyer-info');
  }

  private read(operation: Operation): Promise<unknown> {
    return this.cacheService.getRecord(operation);
  }
}
