import { type ReadBy, type Reader, asSent, record } from '../../core/api/read';
import { readAppSettings } from '../../state/app-settings/app-settings';

/** The organisation's configuration. Each part is read by the state that holds it. */
export const readAppStart = record({
  style: asSent,
  app_variables: asSent as Reader<Record<string, string> | undefined>,
  /** Its texts come from a place of their own. */
  hasTextsApart: (_, { app_settings }) => readAppSettings(app_settings).use_kestrune_variables,
  app_settings: asSent,
  signup_settings: asSent,
  shop_settings: asSent,
  integration_settings: asSent,
});
export type AppStart = ReadBy<typeof readAppStart>;
