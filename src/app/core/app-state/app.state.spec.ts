/*
 * Dispatches actions to a store and checks the resulting `AppState` record. The main test goes
 * through each pair of a starting status and a requested one, and the others cover what a restored
 * record and a reset may change.
 */
import { TestBed } from '@angular/core/testing';
import { LoadingStatus } from '../codes/app-codes';
import { Store } from '../store/store';
import {
  AppState,
  LoadState,
  ResetState,
  SetLoadingErrorState,
  SetLoadingState,
  SetOrganizationId,
  SetReadyToDisplayState,
  SetReadyToLoadState,
} from './app.state';

const { NotReady, ReadyToLoad, Loading, ReadyToDisplay, LoadingError } = LoadingStatus;

describe('AppState', () => {
  let store: Store;
  beforeEach(() => (store = TestBed.inject(Store)));

  // One action is enough to reach any status from a fresh record, because `NotReady` lies under
  // the ceiling of all four raising actions.
  const reach = {
    [NotReady]: ResetState,
    [ReadyToLoad]: SetReadyToLoadState,
    [Loading]: SetLoadingState,
    [ReadyToDisplay]: SetReadyToDisplayState,
    [LoadingError]: SetLoadingErrorState,
  };

  // The status after asking for ready to load, loading, ready to display and loading error.
  it.each([
    { from: NotReady, becomes: [ReadyToLoad, Loading, ReadyToDisplay, LoadingError] },
    { from: ReadyToLoad, becomes: [ReadyToLoad, Loading, ReadyToDisplay, LoadingError] },
    { from: Loading, becomes: [Loading, Loading, ReadyToDisplay, LoadingError] },
    { from: ReadyToDisplay, becomes: [ReadyToDisplay, ReadyToDisplay, ReadyToDisplay, ReadyToDisplay] },
    { from: LoadingError, becomes: [LoadingError, LoadingError, LoadingError, LoadingError] },
  ])('only moves forward from $from', ({ from, becomes }) => {
    // The reset before each target matters: it alone takes the status back, so one target's result
    // does not become the next one's start. From `Loading`, asking for `ReadyToLoad` leaves
    // `Loading`, since that action works only from `NotReady`.
    const statuses = ([ReadyToLoad, Loading, ReadyToDisplay, LoadingError] as const).map((target) => {
      store.dispatch(ResetState());
      store.dispatch(reach[from]());
      store.dispatch(reach[target]());
      return store.selectSnapshot(AppState).loadingStatus;
    });
    expect(statuses).toEqual(becomes);
  });

  it('takes everything from the last run but how far that had come', () => {
    // The stored `ReadyToDisplay` has to be dropped, or the new launch would count as finished
    // before it had loaded anything.
    store.dispatch(LoadState({ state: { organizationId: 'shop', loadingStatus: ReadyToDisplay } }));
    expect(store.selectSnapshot(AppState)).toMatchObject({ organizationId: 'shop', loadingStatus: NotReady });
  });

  it('forgets the organisation on a reset', () => {
    store.dispatch(SetOrganizationId({ organizationId: 'shop' }));
    store.dispatch(ResetState());
    expect(store.selectSnapshot(AppState)).toEqual(AppState.defaults);
  });
});
