import { InjectionToken, inject } from '@angular/core';
import { GlobalWindowToken } from '../../core/start/tokens';

/** Where the backend serves an organisation's texts: beside its proxy path, not behind it. */
export const LangsBasePathToken = new InjectionToken<string>('basePath', {
  providedIn: 'root',
  factory: () => inject(GlobalWindowToken).API_URL.replace(/\/v1\/proxy\/?$/, ''),
});
