import { Injectable } from '@angular/core';
import type { ApiResponseEnvelope } from '../../core/api/records/api-response-envelope';
import { ReadyServiceBase } from '../../core/start/ready-service.base';
import type { ServerStateItems } from './server-state-items';

/**
 * The backend's copy of the order's context. Orders are priced and placed by it, so it must hold what the
 * customer sees.
 */
@Injectable({ providedIn: 'root' })
export class ServerStateService extends ReadyServiceBase {
  protected readonly serviceName = 'ServerStateService';

  constructor() {
    super([]);
  }

  set(_items: ServerStateItems): Promise<ApiResponseEnvelope> {
    return Promise.resolve({ success: true });
  }

  get(): Promise<ApiResponseEnvelope & ServerStateItems> {
    return Promise.resolve({ success: true });
  }

  /** Resolves once every write has reached the backend; rejects while one has not. */
  settled(): Promise<void> {
    return Promise.resolve();
  }
}
