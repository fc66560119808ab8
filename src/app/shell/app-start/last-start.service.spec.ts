/*
 * Checks when LastStartService.read gives up a stored start: only if that start says its texts are
 * kept apart while findLast has none. The values '0' and false both have to count as "not apart",
 * although '0' is a truthy string in JavaScript.
 */
import { TestBed } from '@angular/core/testing';
import { ApiCachedService } from '../../core/api/api-cached.service';
import { NetworkStateService } from '../../core/network/network-state.service';
import { PreviewContextService } from '../../core/start/preview-context.service';
import { LangsService } from './langs.service';
import { LastStartService } from './last-start.service';

it.each([
  ['0', true],
  [false, true],
  ['1', false],
])('with texts apart: %j, and none kept, the last start can be shown: %s', async (sent, isShown) => {
  const kept = {
    appStart: async () => ({ app_settings: { use_kestrune_variables: sent } }),
    mainPage: async () => ({ blocks: [] }),
    mainMenu: async () => null,
  };
  // The empty network state and envParams without "o" let the customer check pass, so the texts
  // alone decide the result.
  TestBed.configureTestingModule({
    providers: [
      { provide: ApiCachedService, useValue: kept },
      { provide: LangsService, useValue: { findLast: async () => null } },
      { provide: NetworkStateService, useValue: {} },
      { provide: PreviewContextService, useValue: { envParams: {} } },
    ],
  });
  expect(!!(await TestBed.inject(LastStartService).read())).toBe(isShown);
});
