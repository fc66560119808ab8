import { Injectable, Injector, inject } from '@angular/core';
import { Observable, filter } from 'rxjs';
import { LoadingStatus } from '../codes/app-codes';
import { NavigationService } from '../navigation/navigation.service';
import { Organization } from '../start/organization';
import { GlobalWindowToken } from '../start/tokens';
import { MobileStorageManager } from '../storage/mobile-storage-manager';
import { Store } from '../store/store';
import {
  AppState,
  ConfirmationCodeSettings,
  ResetState,
  SetConfirmationCodeSettings,
  SetLoadingErrorState,
  SetLoadingState,
  SetLoginActiveMode,
  SetMainPageBgImage,
  SetMainPageBgImageMainColor,
  SetOrganizationId,
  SetOrganizations,
  SetReadyToDisplayState,
  SetReadyToLoadState,
} from './app.state';
import { readOrganizations } from '../start/read-organizations';

/** Settles which organisation the app serves, and tells how far the start has come. */
@Injectable({ providedIn: 'root' })
export class AppStateService {
  private readonly globalWindow = inject(GlobalWindowToken);
  private readonly store = inject(Store);
  private readonly mobileStorageManager = inject(MobileStorageManager);
  // Fetched when needed: pages and sheets need this service in their turn.
  private readonly injector = inject(Injector);
  private inited = false;

  readonly confirmationCodeSettings$ = this.store.select(
    AppState,
    ({ confirmationCodeSettings }) => confirmationCodeSettings,
  );
  readonly mainPageBgImageMainColor$ = this.store.select(
    AppState,
    ({ mainPageBgImageMainColor }) => mainPageBgImageMainColor,
  );
  readonly loginActiveMode$ = this.store.select(AppState, ({ loginActiveMode }) => loginActiveMode);

  /** Only the first call does anything. A later one returns at once, even while the first still runs. */
  async init(): Promise<void> {
    if (this.inited) return;
    this.inited = true;
    await this.mobileStorageManager.load();

    const organizations = readOrganizations(this.globalWindow.ORGANIZATIONS);
    this.setOrganizations(organizations);
    const savedId = this.getOrganizationId();
    if (organizations.some(({ id }) => id === savedId)) {
      this.globalWindow.ORGANIZATION_ID = savedId;
    } else {
      // What is stored belongs to an organisation that this build has stopped serving. A preview may name none.
      if (savedId && organizations.some(({ id }) => id)) await this.mobileStorageManager.clear();
      this.resetState();
      this.setOrganizations(organizations);
      if (organizations.length !== 1) {
        setTimeout(() => void this.navigationService.setCountry());
        return;
      }
      void this.setOrganizationId(organizations[0].id);
    }

    this.setReadyToLoadState();
  }

  /** The loading status, from when the organisation is known. */
  readyToLoad(): Observable<LoadingStatus> {
    return this.loadingStatus().pipe(filter((status) => status > LoadingStatus.NotReady));
  }

  loadingStatus(): Observable<LoadingStatus> {
    return this.store.select(AppState, ({ loadingStatus }) => loadingStatus);
  }

  setReadyToLoadState(): void {
    this.store.dispatch(SetReadyToLoadState());
  }

  setLoadingState(): void {
    this.store.dispatch(SetLoadingState());
  }

  setLoadingErrorState(): void {
    this.store.dispatch(SetLoadingErrorState());
  }

  setReadyToDisplayState(): void {
    this.store.dispatch(SetReadyToDisplayState());
  }

  /** Resolves once the choice is on the device: whoever reloads the app after it has to wait. */
  async setOrganizationId(organizationId: string): Promise<void> {
    const previousId = this.getOrganizationId();
    // Both regions keep their things under the same names: one must not find the other's cart.
    if (previousId && previousId !== organizationId) await this.mobileStorageManager.clear();
    this.store.dispatch(SetOrganizationId({ organizationId }));
    await this.mobileStorageManager.saved();
  }

  setOrganizations(organizations: Organization[]): void {
    this.store.dispatch(SetOrganizations({ organizations }));
  }

  resetState(): void {
    this.store.dispatch(ResetState());
  }

  organizations(): Observable<Organization[]> {
    return this.store.select(AppState, ({ organizations }) => organizations);
  }

  currentOrganization(): Observable<Organization | undefined> {
    return this.store.select(AppState, ({ organizations, organizationId }) =>
      organizations.find(({ id }) => id === organizationId),
    );
  }

  getOrganizationId(): string {
    return this.store.selectSnapshot(AppState).organizationId;
  }

  setConfirmationCodeSettings(confirmationCodeSettings: ConfirmationCodeSettings | null): void {
    this.store.dispatch(SetConfirmationCodeSettings({ confirmationCodeSettings }));
  }

  get loginActiveMode(): string | null {
    return this.store.selectSnapshot(AppState).loginActiveMode;
  }

  setLoginActiveMode(loginActiveMode: string | null): void {
    this.store.dispatch(SetLoginActiveMode({ loginActiveMode }));
  }

  get mainPageBgImage(): string | null {
    return this.store.selectSnapshot(AppState).mainPageBgImage;
  }

  setMainPageBgImage(mainPageBgImage: string | null): void {
    this.store.dispatch(SetMainPageBgImage({ mainPageBgImage }));
  }

  get mainPageBgImageMainColor(): string | null {
    return this.store.selectSnapshot(AppState).mainPageBgImageMainColor;
  }

  setMainPageBgImageMainColor(mainPageBgImageMainColor: string | null): void {
    this.store.dispatch(SetMainPageBgImageMainColor({ mainPageBgImageMainColor }));
  }

  private get navigationService(): NavigationService {
    return this.injector.get(NavigationService);
  }
}
