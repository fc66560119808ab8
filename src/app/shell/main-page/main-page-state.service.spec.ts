import { DestroyRef } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Subject, firstValueFrom } from 'rxjs';
import { ApiService } from '../../core/api/api.service';
import { AppStartService } from '../app-start/app-start.service';
import { AuthService } from '../../core/auth/auth.service';
import { RequestDelayToken } from '../../core/start/tokens';
import { PATIENCE } from '../../../testing/patience';
import { AppLoadingService } from './app-loading.service';
import { MainPageStateService } from './main-page-state.service';

function setUp() {
  const requests: Subject<unknown>[] = [];
  TestBed.configureTestingModule({
    providers: [
      { provide: RequestDelayToken, useValue: 0 },
      { provide: AppStartService, useValue: { ready: async () => undefined } },
      { provide: AuthService, useValue: { isLogged: false } },
      { provide: AppLoadingService, useValue: { getMainPageReqData: async () => ({}) } },
      {
        provide: ApiService,
        useValue: { mainPage: () => firstValueFrom(requests[requests.push(new Subject()) - 1]) },
      },
    ],
  });
  const state = TestBed.inject(MainPageStateService);
  /** Resolves when the request is out; `loaded` settles with its answer. */
  const load = async () => {
    const before = requests.length;
    const loaded = state.fetchMainPage(true, true, TestBed.inject(DestroyRef));
    loaded.catch(() => undefined);
    await vi.waitUntil(() => requests.length > before, PATIENCE);
    return { loaded, request: requests[before] };
  };
  return { state, load };
}

it('shows what was asked for last, however late an earlier answer comes', async () => {
  const { state, load } = setUp();
  const old = await load();
  const latest = await load();
  latest.request.next({ success: true, name: 'latest' });
  await latest.loaded;
  old.request.next({ success: true, name: 'old' });
  await old.loaded;
  expect(state.$data()?.name).toBe('latest');
  expect(state.$loading()).toBe(false);
});

it('tells a failure until the next load', async () => {
  const { state, load } = setUp();
  const { loaded, request } = await load();
  request.error({ success: false });
  await expect(loaded).rejects.toEqual({ success: false });
  expect([state.$loading(), state.$isErrorResponse()]).toEqual([false, true]);
  await load();
  expect([state.$loading(), state.$isErrorResponse()]).toEqual([true, false]);
});
