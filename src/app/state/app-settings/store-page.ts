import type { AppSettingsStateService } from './app-settings-state.service';

const APP_STORE = 'https://apps.apple.com';
const GOOGLE_PLAY = 'https://play.google.com';

/** The app's own page in the store of the phone, if the organisation has one there. */
export function storePage(
  { apple_store_id, google_play_id }: Pick<AppSettingsStateService, 'apple_store_id' | 'google_play_id'>,
  isIos: boolean,
): string | null {
  if (isIos) return apple_store_id ? `${APP_STORE}/ru/app/id${apple_store_id}` : null;
  return google_play_id ? `${GOOGLE_PLAY}/store/apps/details?id=${google_play_id}&hl=ru&gl=US` : null;
}
