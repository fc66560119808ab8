/*
 * Checks how the backend's answer turns into the switches the app reads: renamed fields, the
 * default lifetime of stored answers and the streams for forms.
 */
import { TestBed } from '@angular/core/testing';
import { AppSettingsStateService } from './app-settings-state.service';

describe('AppSettingsStateService', () => {
  let appSettingsStateService: AppSettingsStateService;
  beforeEach(() => (appSettingsStateService = TestBed.inject(AppSettingsStateService)));

  it('knows the names that the backend gives some switches', () => {
    // form_children_enabled is the app's own name, so it is ignored when sent. Only
    // form_children_default_display sets that switch.
    appSettingsStateService.setData({ form_children_enabled: true, app_store_id: '42' });
    expect(appSettingsStateService.form_children_enabled).toBe(false);
    expect(appSettingsStateService.apple_store_id).toBe('42');
    appSettingsStateService.setData({ form_children_default_display: true });
    expect(appSettingsStateService.form_children_enabled).toBe(true);
  });

  // Zero counts as not sent, because the default replaces every falsy value.
  it.each([
    [undefined, 3600],
    [0, 3600],
    [600, 600],
  ])('lets answers live %s seconds as %i', (sent, cache_ttl) => {
    appSettingsStateService.setData({ cache_ttl: sent });
    expect(appSettingsStateService.cache_ttl).toBe(cache_ttl);
  });

  it('tells forms when their switches arrive', () => {
    const seen: unknown[] = [];
    appSettingsStateService.form_name_required$.subscribe((value) => seen.push(value));
    appSettingsStateService.setData({ form_name_required: true });
    // A subscriber gets the current value at once, here the default false, and then the change.
    expect(seen).toEqual([false, true]);
  });
});
