/*
 * Drives the state service through loads whose answers the test gives by hand, one Subject for
 * each request, so that they can come late, in another order or as errors. The load helper starts
 * a fetch and waits until its request is out; the test then answers and looks at the signals.
 * Checked are the race between two loads, the page of the last start during a renewal, and the way
 * a failure is shown and cleared.
 */
import { DestroyRef } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Subject, firstValueFrom } from 'rxjs';
import { ApiService } from '../../core/api/api.service';
import { readMainPage } from '../../state/main-page/main-page.records';
import { AppStartService } from '../app-start/app-start.service';
import { AuthService } from '../../core/auth/auth.service';
import { RequestDelayToken } from '../../core/start/tokens';
import { PATIENCE } from '../../../testing/patience';
import { AppLoadingService } from './app-loading.service';
import { MainPageStateService } from './main-page-state.service';

function setUp() {
  // Grows by one Subject with each call of mainPage, in the order of the calls. As push returns
  // the new length, the index less one is the Subject just added.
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
  const mainPageStateService = TestBed.inject(MainPageStateService);
  /** Resolves when the request is out; `loaded` settles with its answer. */
  const load = async () => {
    // Taken before the fetch, so that it is the index of the request which this fetch will add.
    const before = requests.length;
    const loaded = mainPageStateService.fetchMainPage(true, true, TestBed.inject(DestroyRef));
    // Marks a rejection as handled, so that a failing load doesn't end the run before the test
    // looks at it. The promise given back still rejects.
    loaded.catch(() => undefined);
    await vi.waitUntil(() => requests.length > before, PATIENCE);
    // Wrapped in a record, because an async function that returned the promise itself would wait
    // for the answer, which the test has yet to give.
    return { loaded, request: requests[before] };
  };
  return { state: mainPageStateService, load };
}

it('shows what was asked for last, however late an earlier answer comes', async () => {
  const { state, load } = setUp();
  const old = await load();
  const latest = await load();
  latest.request.next({ success: true, name: 'latest' });
  await latest.loaded;
  // The older load is answered last and still resolves, but its data must be dropped without a
  // trace.
  old.request.next({ success: true, name: 'old' });
  await old.loaded;
  expect(state.$data()?.name).toBe('latest');
  expect(state.$loading()).toBe(false);
});

it('keeps the last page through a load, and of its blocks those that say the same again', async () => {
  const { state, load } = setUp();
  const banner = { type: 'text', title: 'Банка мёда' };
  const answer = (...blocks: object[]) => readMainPage({ blocks });
  state.showLastPage(answer(banner, { type: 'text', title: 'Вчерашний суп' }));
  const [shownBanner, soup] = state.$data()!.blocks;

  const { loaded, request } = await load();
  // With a page already shown the load counts as renewing and not as loading.
  expect([state.$loading(), state.$isRenewing()]).toEqual([false, true]);
  request.next(answer(banner, { type: 'text', title: 'Сегодняшний суп' }, { type: 'text' }));
  await loaded;
  const { blocks } = state.$data()!;
  // The very same object, not just an equal one: a block that reads the same as JSON keeps its old
  // record, while the soup with its new title gets another.
  expect(blocks[0]).toBe(shownBanner);
  expect(blocks[1]).not.toBe(soup);
  // The third block has no forerunner in the page shown before and is simply taken over.
  expect(blocks).toHaveLength(3);
  expect(state.$isRenewing()).toBe(false);

  // Brings back the renewing state, which the finished load has ended, and cuts the page down to
  // one block.
  state.showLastPage(answer(banner));
  const failing = await load();
  failing.request.error({ success: false });
  // The caller still learns of the failure, although the screen keeps the old page and shows no
  // error.
  await expect(failing.loaded).rejects.toBeTruthy();
  expect([state.$isRenewing(), state.$isErrorResponse(), state.$data()?.blocks.length]).toEqual([
    false,
    false,
    1,
  ]);
});

it('tells a failure until the next load', async () => {
  const { state, load } = setUp();
  const { loaded, request } = await load();
  request.error({ success: false });
  await expect(loaded).rejects.toEqual({ success: false });
  // Nothing was shown before, so this time the failure does reach the screen.
  expect([state.$loading(), state.$isErrorResponse()]).toEqual([false, true]);
  // The new request stays unanswered, which holds the service in the loading state with the old
  // failure already cleared.
  await load();
  expect([state.$loading(), state.$isErrorResponse()]).toEqual([true, false]);
});
