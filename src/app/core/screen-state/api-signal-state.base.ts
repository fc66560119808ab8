import { DestroyRef, Injector, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Observable, concatMap, defer, finalize, map, of, take, timer } from 'rxjs';
import { AnswerCacheService } from '../api/answer-cache.service';
import { AlertService } from '../overlay/alert.service';
import { CacheTimeSecondsToken, RequestDelayToken } from '../start/tokens';
import { VariablesStateService } from '../texts/variables-state.service';
import { CacheStateService } from './cache-state.service';
import { SignalStateBase } from './signal-state.base';

export interface RequestRun<Answer, State> {
  source$: Observable<Answer> | (() => Promise<Answer>);
  next?: (answer: Answer) => void;
  /** The lifetime of whoever asks: its end drops the request. */
  destroyRef: DestroyRef;
  error?: (failure: unknown) => void;
  /** Milliseconds that an answer takes at least, so that a loading state never just flickers. */
  delayTime?: number;
  timeCacheSeconds?: number;
  isForceCache?: boolean;
  cacheId?: string;
  isShowLoading?: boolean;
  loadingStateKey?: keyof State;
}

export interface ContentRun<Answer, State> extends Omit<RequestRun<Answer, State>, 'error'> {
  /** Something shows already that is still right. */
  isShown?: () => boolean;
}

/** A screen state that loads its data from the backend. */
export abstract class ApiSignalStateBase<State extends object> extends SignalStateBase<State> {
  readonly state: State;
  /** Why there is nothing to show: `<app-error-page [failure]="state.$failure()" />`. */
  readonly $failure = signal<unknown>(null);
  readonly timeCacheSeconds = inject(CacheTimeSecondsToken);
  readonly delayTimeState = inject(RequestDelayToken);
  readonly cacheStateService = inject(CacheStateService);
  readonly alertService = inject(AlertService);
  private readonly injector = inject(Injector);
  protected readonly variablesStateService = inject(VariablesStateService);

  constructor(initialState: State) {
    super(initialState);
    this.state = initialState;
  }

  /**
   * Settles with the answer or the failure. A run that its owner's end drops does neither:
   * never wait for one where something must be tidied up.
   */
  runObservable<Answer>({
    source$,
    next,
    destroyRef,
    error,
    delayTime = this.delayTimeState,
    timeCacheSeconds = this.timeCacheSeconds,
    isForceCache = false,
    cacheId,
    isShowLoading = true,
    loadingStateKey = 'loading' as keyof State,
  }: RequestRun<Answer, State>): Promise<void> {
    const setLoading = (value: boolean) => this.processLoading(value, isShowLoading, loadingStateKey);

    return new Promise((resolve, reject) => {
      const fail = (failure: unknown) => {
        error?.(failure);
        // eslint-disable-next-line @typescript-eslint/prefer-promise-reject-errors -- often the backend's answer
        reject(failure);
      };
      const deliver = (answer: Answer, keep?: () => void) => {
        try {
          next?.(answer);
        } catch (failure) {
          // An answer that the screen cannot use is a failed request: the customer has to see an error state.
          console.error(failure);
          // The next try must not find the same answer in the caches.
          this.cacheStateService.deleteCache(cacheId ?? '');
          void this.injector.get(AnswerCacheService).forget(answer);
          fail(failure);
          return;
        }
        keep?.();
        resolve();
      };

      if (timeCacheSeconds && cacheId && this.cacheStateService.checkCache(isForceCache, cacheId)) {
        deliver(this.cacheStateService.getCache(cacheId) as Answer);
        setLoading(false);
        return;
      }

      setLoading(true);
      const answer$ = defer(() => (typeof source$ === 'function' ? source$() : source$));
      (delayTime ? this.addDelay(answer$, delayTime) : answer$)
        .pipe(
          take(1),
          takeUntilDestroyed(destroyRef),
          finalize(() => setLoading(false)),
        )
        .subscribe({
          next: (response) =>
            deliver(response, () => this.cacheStateService.setCache({ cacheId, response, timeCacheSeconds })),
          error: fail,
        });
    });
  }

  /**
   * `runObservable` for what a screen is there to show. A failure is told once: by the screen itself, which then has
   * `isErrorResponse`, or, where something shows already and stays, to whoever has asked for something newer.
   */
  loadContent<Answer>({ isShown, ...run }: ContentRun<Answer, State>): Promise<void> {
    this.setFailure(null);
    return this.runObservable({
      ...run,
      error: (failure) => {
        if (!isShown?.()) this.setFailure(failure);
        else if (run.isForceCache) void this.showError(failure);
      },
    });
  }

  protected setFailure(failure: unknown): void {
    this.$failure.set(failure);
    this.updateState('isErrorResponse' as keyof State, !!failure as State[keyof State]);
  }

  async showAlert({ header, message = '' }: { header: string; message?: string }): Promise<void> {
    await this.alertService.alert(header, message);
  }

  async showError(error?: unknown): Promise<void> {
    // The text of a broken program is no help to a customer.
    const notice =
      error instanceof Error ? this.variablesStateService.getVariable('global.baseErrorText') : error;
    await this.alertService.error(notice ?? '');
  }

  setLoading(value: boolean, key: keyof State = 'loading' as keyof State): void {
    this.updateState(key, value as State[keyof State]);
  }

  addDelay<Answer>(source$: Observable<Answer>, minimum: number): Observable<Answer> {
    const start = performance.now();
    return source$.pipe(
      concatMap((answer) => {
        const left = start + minimum - performance.now();
        return left > 0 ? timer(left).pipe(map(() => answer)) : of(answer);
      }),
    );
  }

  processLoading(value: boolean, isAllowed: boolean, key: keyof State): void {
    if (!isAllowed) return;
    if (typeof this.getProp(key) === 'boolean') {
      this.setLoading(value, key);
    } else {
      console.error(`Unprocessable state key - ${String(key)}. Loading state key should be typeof Boolean`);
    }
  }
}
