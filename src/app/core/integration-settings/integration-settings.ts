/** Services outside the app that the organisation uses. */
export interface IntegrationSettings {
  tavik_project_key: string | null;
  rocket_retail_enabled: boolean;
  vkid_enabled: boolean;
}
