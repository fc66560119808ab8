import type { ApiResponseEnvelope } from '../core/api/records/api-response-envelope';

/** Which ways to log in the organisation offers. */
export interface LoginSettings extends ApiResponseEnvelope {
  login_vk_enabled?: boolean;
}
