import { type ReadBy, flag, optionalNumber, optionalText, record, text } from '../core/api/read';

/** Which ways to log in the organisation offers. */
export const readLoginSettings = record({
  login_phone_enabled: flag,
  login_email_enabled: flag,
  login_vk_enabled: flag,
  smart_captcha_enabled: flag,
  smart_captcha_site_key: optionalText,
});
export type LoginSettings = ReadBy<typeof readLoginSettings>;

/** What a VK ID sign-in starts with. */
export const readVkIdState = record({ state: text, code_challenge: text });
export type VkIdStateResponse = ReadBy<typeof readVkIdState>;

/** The answer to whoever asks for a code. */
export const readCodeAnswer = record({
  data: record({ codeLength: optionalNumber, codeId: optionalText }),
});

export const LoginMode = { Phone: 'phone', Email: 'email', TgMiniApp: 'tgMiniApp' } as const;
export type LoginMode = (typeof LoginMode)[keyof typeof LoginMode];
