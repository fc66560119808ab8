import { TestBed } from '@angular/core/testing';
import { AppSettingsStateService } from './app-settings-state.service';

describe('AppSettingsStateService', () => {
  let settings: AppSettingsStateService;
  beforeEach(() => (settings = TestBed.inject(AppSettingsStateService)));

  it('knows the names that the backend gives some switches', () => {
    settings.setData({ form_children_enabled: true, app_store_id: '42' });
    expect(settings.form_children_enabled).toBe(false);
    expect(settings.apple_store_id).toBe('42');
    settings.setData({ form_children_default_display: true });
    expect(settings.form_children_enabled).toBe(true);
  });

  it.each([
    [undefined, 3600],
    [0, 3600],
    [600, 600],
  ])('lets answers live %s seconds as %i', (sent, cache_ttl) => {
    settings.setData({ cache_ttl: sent });
    expect(settings.cache_ttl).toBe(cache_ttl);
  });

  it('tells forms when their switches arrive', () => {
    const seen: unknown[] = [];
    settings.form_name_required$.subscribe((value) => seen.push(value));
    settings.setData({ form_name_required: true });
    expect(seen).toEqual([false, true]);
  });
});
