import { DestroyRef, EnvironmentInjector, Injectable, createEnvironmentInjector } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { MemoryPreferences } from '../../../testing/memory-preferences';
import { AnswerCacheService } from '../api/answer-cache.service';
import { AlertService } from '../overlay/alert.service';
import { PreferencesPlugin } from '../platform/preferences.plugin';
import { ApiSignalStateBase, RequestRun } from './api-signal-state.base';

interface Page {
  loading: boolean;
  isErrorResponse: boolean;
  waiting: boolean | null;
  list: string[];
}

@Injectable()
class PageState extends ApiSignalStateBase<Page> {
  constructor() {
    super({ loading: false, isErrorResponse: false, waiting: null, list: [] });
  }
}

describe('ApiSignalStateBase', () => {
  let pageState: PageState;
  let page: EnvironmentInjector;
  const showError = vi.fn().mockResolvedValue(true);
  const request = vi.fn<() => Promise<string[]>>();

  beforeEach(() => {
    vi.useFakeTimers();
    showError.mockClear();
    request.mockReset().mockImplementation(() => answerAfter(0, ['latte']));
    TestBed.configureTestingModule({
      providers: [
        PageState,
        { provide: PreferencesPlugin, useValue: new MemoryPreferences() },
        { provide: AlertService, useValue: { error: showError } },
      ],
    });
    pageState = TestBed.inject(PageState);
    page = createEnvironmentInjector([], TestBed.inject(EnvironmentInjector));
  });
  afterEach(() => vi.useRealTimers());

  const answerAfter = (milliseconds: number, list: string[]) =>
    new Promise<string[]>((resolve) => setTimeout(() => resolve(list), milliseconds));

  const load = (run: Partial<RequestRun<string[], Page>> = {}) =>
    pageState.runObservable({
      source$: request,
      next: (list) => pageState.updateState('list', list),
      destroyRef: page.get(DestroyRef),
      ...run,
    });

  it.each([
    { answeredAfter: 120, delayTime: undefined, shownAfter: 500 },
    { answeredAfter: 900, delayTime: undefined, shownAfter: 900 },
    { answeredAfter: 120, delayTime: 0, shownAfter: 120 },
  ])(
    'shows an answer of $answeredAfter ms after $shownAfter ms',
    async ({ answeredAfter, delayTime, shownAfter }) => {
      request.mockImplementation(() => answerAfter(answeredAfter, ['latte']));
      const loaded = load({ delayTime });
      await vi.advanceTimersByTimeAsync(shownAfter - 1);
      expect(pageState.$state()).toMatchObject({ loading: true, list: [] });
      await vi.advanceTimersByTimeAsync(1);
      expect(pageState.$state()).toMatchObject({ loading: false, list: ['latte'] });
      await loaded;
    },
  );

  it('tries again with the backend after a stored answer that the screen could not use', async () => {
    const answerCacheService = TestBed.inject(AnswerCacheService);
    answerCacheService.timeToLive = 60;
    await answerCacheService.store('sale-point-list', {}, { success: true });
    const broken = vi.spyOn(console, 'error').mockReturnValue();
    const open = () =>
      pageState.runObservable({
        source$: async () =>
          (await answerCacheService.find('sale-point-list'))?.response ?? { list: await request() },
        next: (answer: object) => pageState.updateState('list', (answer as Page).list.slice()),
        destroyRef: page.get(DestroyRef),
        delayTime: 0,
      });
    await expect(open()).rejects.toThrow();
    const again = open();
    await vi.advanceTimersByTimeAsync(0);
    await again;
    expect(pageState.$state().list).toEqual(['latte']);
    expect(broken).toHaveBeenCalledOnce();
  });

  it('answers a second visit from memory, unless it is forced or the answers are not to be kept', async () => {
    const visit = async (run: Partial<RequestRun<string[], Page>>) => {
      pageState.updateState('list', []);
      const loaded = load(run);
      await vi.advanceTimersByTimeAsync(500);
      await loaded;
      expect(pageState.$state()).toMatchObject({ loading: false, list: ['latte'] });
      return request.mock.calls.length;
    };
    expect(await visit({ cacheId: 'menu', timeCacheSeconds: 0 })).toBe(1);
    expect(await visit({ cacheId: 'menu' })).toBe(2);
    expect(await visit({ cacheId: 'menu' })).toBe(2);
    expect(await visit({ cacheId: 'menu', isForceCache: true })).toBe(3);
    expect(await visit({})).toBe(4);
  });

  it('reports a failure at once and keeps the screen usable', async () => {
    const failure = { error_description: 'Меню не загрузилось' };
    request.mockRejectedValue(failure);
    const error = vi.fn((reason: unknown) => void pageState.showError(reason));
    await expect(load({ error, cacheId: 'menu' })).rejects.toBe(failure);
    expect(showError).toHaveBeenCalledWith(failure);
    expect(pageState.getProp('loading')).toBe(false);
  });

  it.each([
    { shown: [], isForceCache: true, toldBy: 'the screen' },
    { shown: ['latte'], isForceCache: true, toldBy: 'an alert' },
    { shown: ['latte'], isForceCache: false, toldBy: 'nobody' },
  ])(
    'has $toldBy tell that nothing new came, with $shown.length on the screen and forced: $isForceCache',
    async ({ shown, isForceCache, toldBy }) => {
      const failure = { error_description: 'Меню не загрузилось' };
      request.mockRejectedValue(failure);
      pageState.updateState('list', shown);
      const loaded = pageState.loadContent({
        source$: request,
        isShown: () => pageState.getProp('list').length > 0,
        isForceCache,
        destroyRef: page.get(DestroyRef),
      });
      await expect(loaded).rejects.toBe(failure);
      const told = [pageState.getProp('isErrorResponse'), pageState.$failure(), showError.mock.calls.length];
      expect(told).toEqual([
        toldBy === 'the screen',
        toldBy === 'the screen' ? failure : null,
        toldBy === 'an alert' ? 1 : 0,
      ]);
    },
  );

  it('treats an answer that the screen cannot read as a failure and does not keep it', async () => {
    vi.spyOn(console, 'error').mockImplementation(() => undefined);
    const next = (answer: string[]) => pageState.updateState('list', answer.concat().sort());
    request.mockResolvedValue(null as unknown as string[]);
    const error = vi.fn((reason: unknown) => void pageState.showError(reason));
    const loaded = expect(load({ next, error, cacheId: 'menu' })).rejects.toThrow(TypeError);
    await vi.advanceTimersByTimeAsync(500);
    await loaded;
    expect(showError).toHaveBeenCalledWith('Произошла ошибка, попробуйте позже');
    expect(pageState.cacheStateService.checkCache(false, 'menu')).toBe(false);
  });

  it('drops the request of a screen that has gone', async () => {
    const answers = new Subject<string[]>();
    const settled = vi.fn();
    void load({ source$: answers, delayTime: 0 }).then(settled, settled);
    page.destroy();
    answers.next(['latte']);
    await vi.runAllTimersAsync();
    expect(pageState.$state()).toMatchObject({ loading: false, list: [] });
    expect(settled).not.toHaveBeenCalled();
  });

  it('leaves a loading key alone that holds no boolean', async () => {
    const log = vi.spyOn(console, 'error').mockImplementation(() => undefined);
    const loaded = load({ loadingStateKey: 'waiting' });
    await vi.advanceTimersByTimeAsync(500);
    await loaded;
    expect(pageState.getProp('waiting')).toBeNull();
    expect(log).toHaveBeenCalledWith(
      'Unprocessable state key - waiting. Loading state key should be typeof Boolean',
    );
  });
});
