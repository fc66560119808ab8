import { Injectable } from '@angular/core';
import { ReadyServiceBase } from './ready-service.base';

export interface PreviewParams {
  /** The organisation to preview. */
  o: string;
  /** The device token to preview with. */
  t: string | null;
  tavik_api_url?: string;
}

/** What the page's address says about a preview start: whose app to show, and as which customer. */
@Injectable({ providedIn: 'root' })
export class PreviewContextService extends ReadyServiceBase {
  protected readonly serviceName = 'PreviewContextService';

  readonly envParams: PreviewParams = { o: '', t: null };

  constructor() {
    super();
  }

  removeToken(): void {
    this.envParams.t = null;
  }
}
