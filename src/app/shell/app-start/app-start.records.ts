import type { ApiResponseEnvelope } from '../../core/api/records/api-response-envelope';
import type { IntegrationSettings } from '../../core/integration-settings/integration-settings';
import type { StyleSettings } from '../../core/style/style-settings';
import type { AppSettings } from '../../state/app-settings/app-settings';
import type { SignupSettings } from '../../state/signup-settings/signup-settings';

export interface AppStartResponse extends ApiResponseEnvelope {
  style: StyleSettings;
  app_variables: Record<string, string>;
  app_settings: AppSettings;
  signup_settings?: SignupSettings;
  shop_settings: unknown;
  integration_settings: IntegrationSettings;
}
