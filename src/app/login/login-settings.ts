import type { ApiResponseEnvelope } from '../core/api/records/api-response-envelope';

/** Which ways to log in the organisation offers. */
export interface LoginSettings extends ApiResponseEnvelope {
  login_phone_enabled?: boolean;
  login_email_enabled?: boolean;
  login_vk_enabled?: boolean;
  smart_captcha_enabled?: boolean;
  smart_captcha_site_key?: string;
}

/** What a VK ID sign-in starts with. */
export interface VkIdStateResponse extends ApiResponseEnvelope {
  state: string;
  code_challenge: string;
}

export const LoginMode = { Phone: 'phone', Email: 'email', TgMiniApp: 'tgMiniApp' } as const;
export type LoginMode = (typeof LoginMode)[keyof typeof LoginMode];
