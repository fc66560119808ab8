import { LoginMode } from './login-settings';

/** When and where the last codes went, so that nobody asks for the next one too soon. */
export interface AuthRestrictionRecord {
  phone?: string;
  email?: string;
  /** Milliseconds since 1970 as text. */
  authTimeMsPhone?: string;
  authTimeMsEmail?: string;
}

export type AuthTimeField = 'authTimeMsPhone' | 'authTimeMsEmail';

export const authRestrictionKey = 'authRestriction';
/** Which code was sent, and how long it is. */
export const codeSettingsKey = 'confirmationCodeSettings';

/** Seconds until another code may be sent: a message is quick, a mail takes its time. */
export const resendWindow = (mode: string | null): number => (mode === LoginMode.Phone ? 60 : 15 * 60);

export const authTimeField = (mode: string | null): AuthTimeField =>
  mode === LoginMode.Phone ? 'authTimeMsPhone' : 'authTimeMsEmail';

export function secondsSince(stamp: string, now: number): number {
  const passed = now - Number(stamp);
  // The phone's clock was ahead and has been put right: what it noted then must not block anybody until that time.
  return passed < 0 ? Infinity : Math.ceil(passed / 1000);
}

/** The stamp of a code that still blocks the next one, or null. */
export function activeStamp(
  record: AuthRestrictionRecord | null,
  mode: string | null,
  now: number,
): string | null {
  const stamp = record?.[authTimeField(mode)];
  if (!stamp || secondsSince(stamp, now) > resendWindow(mode)) return null;
  // Only the last code can be entered. Where it went the other way, another one is to be had at once.
  const { authTimeMsPhone = 0, authTimeMsEmail = 0 } = record;
  return Number(stamp) >= Math.max(Number(authTimeMsPhone), Number(authTimeMsEmail)) ? stamp : null;
}
