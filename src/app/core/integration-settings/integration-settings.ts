import { type ReadBy, flag, record, textOrNull } from '../api/read';

/** Services outside the app that the organisation uses. */
export const readIntegrationSettings = record({
  tavik_project_key: textOrNull,
  rocket_retail_enabled: flag,
  vkid_enabled: flag,
});
export type IntegrationSettings = ReadBy<typeof readIntegrationSettings>;
