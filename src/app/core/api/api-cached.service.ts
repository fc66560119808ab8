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

  appStart<Answer>(): Promise<Answer | null> {
    return this.read('app-start');
  }

  mainMenu<Answer>(): Promise<Answer | null> {
    return this.read('main-menu');
  }

  mainPage<Answer>(): Promise<Answer | null> {
    return this.read('main-page');
  }

  buyerInfo<Answer>(): Promise<Answer | null> {
    return this.read('buyer-info');
  }

  private async read<Answer>(operation: Operation): Promise<Answer | null> {
    const text = await this.cacheService.get(operation);
    try {
      return typeof text === 'string' ? (JSON.parse(text) as Answer) : null;
    } catch {
      return null;
    }
  }
}
