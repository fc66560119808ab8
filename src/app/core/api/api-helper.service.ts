import { Injectable } from '@angular/core';
import { ReadyServiceBase } from '../start/ready-service.base';
import { Operation } from './operations';
import { ApiResponseEnvelope } from './records/api-response-envelope';
import { RequestBody } from './records/request-records';

export interface CachedRequest {
  url: Operation;
  requestData?: RequestBody | string;
  /** Ask the backend even when a fresh answer is on the device. */
  force?: boolean;
  /** Keep the answer for screens that must work without a connection. */
  setForOffline?: boolean;
}

/** Sends the app's requests to its backend. */
@Injectable({ providedIn: 'root' })
export class ApiHelperService extends ReadyServiceBase {
  protected readonly serviceName = 'ApiHelperService';

  constructor() {
    super([]);
  }

  getApiUrl(): string | null {
    return null;
  }

  post<Answer extends ApiResponseEnvelope = ApiResponseEnvelope>(
    operation: Operation,
    _body?: RequestBody | string,
    _useDefaultAddress = false,
  ): Promise<Answer> {
    return Promise.reject(new Error(`${operation} cannot be sent yet`));
  }

  get<Answer extends ApiResponseEnvelope = ApiResponseEnvelope>(operation: Operation): Promise<Answer> {
    return this.post(operation);
  }

  postCached<Answer extends ApiResponseEnvelope = ApiResponseEnvelope>({
    url,
    requestData,
  }: CachedRequest): Promise<Answer> {
    return this.post(url, requestData);
  }
}
