import { type ReadBy, flag, optionalText, record, withDefault } from '../api/read';

/** Services outside the app that the organisation uses. */
export const readIntegrationSettings = record({
  tavik_project_key: withDefault<string | null>(optionalText, null),
  rocket_retail_enabled: flag,
  vkid_enabled: flag,
});
export type IntegrationSettings = ReadBy<typeof readIntegrationSettings>;
