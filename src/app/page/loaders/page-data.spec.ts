/*
 * Runs the resolver that `pageData` makes without a router, inside an injection context. The
 * request and the alert are mocks, and the test itself decides when the alert is answered. Each
 * value of the resolver's stream and its completion go into `seen`, which tells an opened page
 * from a navigation that was called off.
 */
import { TestBed } from '@angular/core/testing';
import { ActivatedRouteSnapshot, RouterStateSnapshot } from '@angular/router';
import { Observable } from 'rxjs';
import { ApiService } from '../../core/api/api.service';
import { AlertService } from '../../core/overlay/alert.service';
import { StartProgressService } from '../../core/start/start-progress.service';
import { LoaderHolder } from './loader-holder';
import { pageData } from './page-data';
import { PageLoadingService } from './page-loading.service';

class Tasks extends LoaderHolder {
  names: string[] = [];
}

describe('pageData', () => {
  const request = vi.fn<(body: object, force: boolean) => Promise<{ list: string[] }>>();
  const alert = { answer: (_answer: true | 'repeat') => undefined as void };
  // Each alert puts its own `resolve` into `alert.answer`, so a test has to wait for the alert
  // before it answers.
  const error = vi.fn(() => new Promise((resolve) => (alert.answer = resolve)));
  const seen = vi.fn();

  function open(): void {
    const resolve = pageData(
      Tasks,
      (_api, { params, isReloading }) => request({ ...params }, isReloading),
      (tasks, { list }) => (tasks.names = list),
    );
    const route = { params: { id: '7' } } as unknown as ActivatedRouteSnapshot;
    const data$ = TestBed.runInInjectionContext(() => resolve(route, {} as RouterStateSnapshot));
    // Completion is noted as 'end': a lone `['end']` means that the stream closed without a value.
    (data$ as Observable<Tasks>).subscribe({ next: seen, complete: () => void seen('end') });
  }

  beforeEach(() => {
    request.mockReset().mockResolvedValue({ list: ['post'] });
    error.mockClear();
    seen.mockClear();
    TestBed.configureTestingModule({
      providers: [
        { provide: ApiService, useValue: {} },
        { provide: AlertService, useValue: { error } },
      ],
    });
  });

  it('asks once the app has started, and again when the page wants to know anew', async () => {
    open();
    await Promise.resolve();
    expect(request).not.toHaveBeenCalled();
    // `started` holds back the first request, so nothing may be asked before this.
    TestBed.inject(StartProgressService).started.reach();
    await vi.waitFor(() => expect(seen).toHaveBeenCalledWith('end'));
    expect(request).toHaveBeenLastCalledWith({ id: '7' }, false);

    const tasks = seen.mock.calls[0][0] as Tasks;
    const drawn: string[][] = [];
    tasks.onLoad(({ names }) => drawn.push(names));
    request.mockResolvedValue({ list: ['post', 'group'] });
    await tasks.reload();
    expect(request).toHaveBeenLastCalledWith({ id: '7' }, true);
    // `onLoad` fires at once for the load already done, and again after `reload`. `fill` assigns a
    // new array, so the first entry stays as it was.
    expect(drawn).toEqual([['post'], ['post', 'group']]);
  });

  it('offers another try to who has read why there is no page, and gives up without one', async () => {
    const refusal = { error_description: 'Задания кончились' };
    request.mockRejectedValue(refusal);
    TestBed.inject(StartProgressService).started.reach();
    open();
    await vi.waitFor(() => expect(error).toHaveBeenCalledWith(refusal, true));
    // While the alert is open no load is counted, so the loading sign is gone.
    expect(TestBed.inject(PageLoadingService).$isLoading()).toBe(false);
    alert.answer('repeat');
    await vi.waitFor(() => expect(error).toHaveBeenCalledTimes(2));
    expect(seen).not.toHaveBeenCalled();
    alert.answer(true);
    await vi.waitFor(() => expect(seen.mock.calls).toEqual([['end']]));
    // One request for the first try and one for 'repeat'; the answer `true` starts none.
    expect(request).toHaveBeenCalledTimes(2);
  });
});
