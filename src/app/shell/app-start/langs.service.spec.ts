/*
 * Checks that an answer without texts neither passes for a good one nor replaces what was stored
 * before. One good answer is fetched first, then several useless ones, and `findLast` must still
 * return the first.
 */
import { HttpClient } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { MemoryPreferences } from '../../../testing/memory-preferences';
import { PreferencesPlugin } from '../../core/platform/preferences.plugin';
import { LangsBasePathToken } from './langs-base-path.token';
import { LangsService } from './langs.service';

it('keeps the last texts when the service answers without any: no start could read what was left', async () => {
  const http = { get: vi.fn() };
  TestBed.configureTestingModule({
    providers: [
      { provide: HttpClient, useValue: http },
      { provide: LangsBasePathToken, useValue: '' },
      { provide: PreferencesPlugin, useValue: new MemoryPreferences() },
    ],
  });
  const langsService = TestBed.inject(LangsService);
  const ask = (answer: unknown) => {
    http.get.mockReturnValue(of(answer));
    return firstValueFrom(langsService.findOne('bakery'));
  };
  const texts = { global: { okLabel: 'Хорошо' } };
  await ask({ data: { data: texts } });
  // No texts at all, an empty list in place of the texts, and no body: each must reject.
  for (const useless of [{ data: {} }, { data: { data: [] } }, null]) {
    await expect(ask(useless)).rejects.toThrow();
  }
  // Retries until the stored texts can be read back.
  await vi.waitFor(async () => expect(await langsService.findLast()).toEqual(texts));
});
