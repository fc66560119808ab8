/*
 * Holds the app-wide record: the organisations, the chosen one, the loading status and some
 * settings for login and the main page. Actions carry the changes, and the handlers given to
 * `state` answer each with a new record, or with the same one when nothing may change. The loading
 * status is the exception to plain replacing: its four actions go through `raise`, which ignores a
 * request that comes too late. Only a reset takes the status back.
 */
import { LoadingStatus } from '../codes/app-codes';
import { Organization } from '../start/organization';
import { action, on, state } from '../store/define-state';

/**
 * Keys beyond the two named ones are accepted too, but read as `unknown`, so their type has to be
 * checked before use.
 */
export interface ConfirmationCodeSettings {
  codeLength?: number;
  codeId?: string;
  [setting: string]: unknown;
}

export interface AppStateRecord {
  name: string;
  /**
   * Empty while no organisation is chosen. AppStateService relies on that when it decides whether
   * there is anything old to clear.
   */
  organizationId: string;
  organizations: Organization[];
  loadingStatus: LoadingStatus;
  confirmationCodeSettings: ConfirmationCodeSettings | null;
  confirmationCodeSettingsLoading: boolean;
  loginSettings: Record<string, unknown> | null;
  loginActiveMode: string | null;
  mainPageBgImage: string | null;
  mainPageBgImageMainColor: string | null;
}

/**
 * A reset hands out this very object, so handlers must copy the record and never change it in
 * place.
 */
const defaults: AppStateRecord = {
  name: 'ZK App',
  organizationId: '',
  organizations: [],
  loadingStatus: LoadingStatus.NotReady,
  confirmationCodeSettings: null,
  confirmationCodeSettingsLoading: true,
  loginSettings: null,
  loginActiveMode: null,
  mainPageBgImage: null,
  mainPageBgImageMainColor: null,
};

/**
 * Keys missing from `state` keep their present value, and `null` changes nothing, since spreading
 * it adds no keys.
 */
export const LoadState = action<{ state: Partial<AppStateRecord> | null }>('[App] Load state');
export const SetOrganizationId = action<{ organizationId: string }>('[App] Set organization ID');
export const SetOrganizations = action<{ organizations: Organization[] }>('[App] Set organizations');
/**
 * Empties the list of organisations as well, which is why `init` in AppStateService sets the list
 * again right after it.
 */
export const ResetState = action('[App] Reset state');
export const SetReadyToLoadState = action('[App] Set Ready To Load state');
export const SetLoadingState = action('[App] Set Loading state');
/**
 * Works up to `Loading`, just like the error below. Whichever of the two comes first therefore
 * stays until a reset: an error after `ReadyToDisplay` is ignored, and so is a success after
 * `LoadingError`.
 */
export const SetReadyToDisplayState = action('[App] Set Ready To Display state');
export const SetLoadingErrorState = action('[App] Set Loading Error state 😢');
export const SetConfirmationCodeSettings = action<{
  confirmationCodeSettings: ConfirmationCodeSettings | null;
}>('[App] Set confirmation code settings');
export const SetLoginActiveMode = action<{ loginActiveMode: string | null }>('[App] Set login active mode ');
export const SetMainPageBgImage = action<{ mainPageBgImage: string | null }>(
  '[App] Set main page background image',
);
export const SetMainPageBgImageMainColor = action<{ mainPageBgImageMainColor: string | null }>(
  '[App] Set main page background image main color',
);

// A late answer must not take back what the start has already reached.
const raise = (target: LoadingStatus, ceiling: LoadingStatus) => (record: AppStateRecord) =>
  record.loadingStatus <= ceiling ? { ...record, loadingStatus: target } : record;

export const AppState = state('AppState', defaults, [
  // Each launch goes through the start again, whatever the last one had reached.
  on(LoadState, (record, { state }) => ({
    ...record,
    ...state,
    loadingStatus: record.loadingStatus,
  })),
  on(SetOrganizationId, (record, { organizationId }) => ({ ...record, organizationId })),
  on(SetOrganizations, (record, { organizations }) => ({
    ...record,
    organizations: [...organizations],
  })),
  on(ResetState, () => defaults),
  on(SetReadyToLoadState, raise(LoadingStatus.ReadyToLoad, LoadingStatus.NotReady)),
  on(SetLoadingState, raise(LoadingStatus.Loading, LoadingStatus.ReadyToLoad)),
  on(SetReadyToDisplayState, raise(LoadingStatus.ReadyToDisplay, LoadingStatus.Loading)),
  on(SetLoadingErrorState, raise(LoadingStatus.LoadingError, LoadingStatus.Loading)),
  on(SetConfirmationCodeSettings, (record, { confirmationCodeSettings }) => ({
    ...record,
    confirmationCodeSettings,
  })),
  on(SetLoginActiveMode, (record, { loginActiveMode }) => ({ ...record, loginActiveMode })),
  on(SetMainPageBgImage, (record, { mainPageBgImage }) => ({ ...record, mainPageBgImage })),
  on(SetMainPageBgImageMainColor, (record, { mainPageBgImageMainColor }) => ({
    ...record,
    mainPageBgImageMainColor,
  })),
]);
