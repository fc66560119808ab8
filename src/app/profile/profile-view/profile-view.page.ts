/*
 * Loads the customer's profile and presents together and keeps them fresh while the page lives.
 * Entering the page and a possible change of balance ask for an unforced load, pulling down for a
 * forced one; all three go through load. The profile and purchases states are provided by this
 * component and so belong to this page, while the presents state comes from outside it. A change
 * of login sets the profile and presents signals back to the state their services hold.
 */
import { Component, DestroyRef, ElementRef, inject, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { ViewWillEnter, ViewWillLeave } from '@ionic/angular/common';
import { IonContent } from '@ionic/angular/ion-content';
import { AuthService } from '../../core/auth/auth.service';
import { ErrorPageComponent } from '../../core/error-page/error-page.component';
import { OrgService } from '../../core/org/org.service';
import { PurchasesStateService } from '../../history/purchases-state.service';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { TelegramMiniAppService } from '../../login/telegram/telegram-mini-app.service';
import { BottomMenuComponent } from '../../page/bottom-menu/bottom-menu.component';
import { BackButtonComponent } from '../../page/page-header/back-button.component';
import { PageHeaderComponent } from '../../page/page-header/page-header.component';
import { isScrolledToTop } from '../../page/refresher/is-scrolled-to-top';
import { RefresherComponent } from '../../page/refresher/refresher.component';
import { MainPageUpdateStateService } from '../../state/main-page/main-page-update-state.service';
import { PresentsStateService } from '../../state/presents/presents-state.service';
import { AccountService } from '../account/account.service';
import { DefaultProfileComponent } from '../default-profile/default-profile.component';
import { DefaultProfileSkeletonComponent } from '../default-profile/default-profile-skeleton.component';
import { GantermoloProfileComponent } from '../brand-profiles/gantermolo-profile.component';
import { VaskelineProfileComponent } from '../brand-profiles/vaskeline-profile.component';
import { ProfileStateService } from '../profile-state.service';

/** Who the customer is here and what he has earned; his data, addresses, cards and orders. */
@Component({
  selector: 'zk-profile-view',
  imports: [
    BackButtonComponent,
    BottomMenuComponent,
    DefaultProfileComponent,
    DefaultProfileSkeletonComponent,
    ErrorPageComponent,
    GantermoloProfileComponent,
    IonContent,
    PageHeaderComponent,
    RefresherComponent,
    VarTextPipe,
    VaskelineProfileComponent,
  ],
  providers: [ProfileStateService, PurchasesStateService],
  templateUrl: './profile-view.page.html',
})
export class ProfileViewPage implements ViewWillEnter, ViewWillLeave {
  private readonly destroyRef = inject(DestroyRef);
  private readonly presentsStateService = inject(PresentsStateService);
  private readonly purchasesStateService = inject(PurchasesStateService);
  protected readonly orgService = inject(OrgService);
  protected readonly accountService = inject(AccountService);
  protected readonly profileStateService = inject(ProfileStateService);
  /** The messenger would log its user in again at once. */
  protected readonly mayLogOut = !inject(TelegramMiniAppService).isMiniApp;

  /**
   * The read option asks for the host element, where the query would otherwise give the component
   * instance that stands behind the reference.
   */
  private readonly content = viewChild.required<string, ElementRef<HTMLElement>>('content', {
    read: ElementRef,
  });
  /**
   * The query itself is handed over, not its value: a required query throws when it is read before
   * the view exists.
   */
  protected readonly $isAtTop = isScrolledToTop(this.content);

  /**
   * takeUntilDestroyed without an argument needs an injection context, so both subscriptions are
   * made here and not in a lifecycle hook. They end with the page.
   */
  constructor() {
    // The page may lie beneath others while the customer changes: the next one must not see the data of the last.
    inject(AuthService)
      .loginChanged$.pipe(takeUntilDestroyed())
      .subscribe(() => {
        this.profileStateService.$state.set(this.profileStateService.state);
        this.presentsStateService.$state.set(this.presentsStateService.state);
      });
    inject(MainPageUpdateStateService)
      .balanceMayHaveChanged$.pipe(takeUntilDestroyed())
      .subscribe(() => void this.load(false));
  }

  /**
   * Ionic keeps a page alive beneath the ones opened on top of it, so ngOnInit would run once,
   * whereas this hook also runs on each return.
   */
  ionViewWillEnter(): void {
    void this.load(false);
  }

  /**
   * Leaving need not destroy the page, and then its purchases state lives on. What it remembers
   * for repeating is therefore dropped by hand.
   */
  ionViewWillLeave(): void {
    this.purchasesStateService.forgetRepeating();
  }

  /**
   * The refresher is hidden after both requests have ended, not when they start. Called without an
   * event, the method still does a forced load and has no refresher to hide.
   */
  protected async doRefresh({ target }: { target?: RefresherComponent } = {}): Promise<void> {
    await this.load(true);
    target?.hideRefresher();
  }

  /**
   * Both requests start at once, so the wait is as long as the slower of them. Promise.all rejects
   * at the first failure, which is why the presents catch theirs on their own promise: it must not
   * spoil the result of the profile. destroyRef ties both to the life of the page.
   */
  private async load(isForced: boolean): Promise<void> {
    await Promise.all([
      this.profileStateService.fetchAllProfileInfo(isForced, this.destroyRef),
      this.presentsStateService
        .fetchPresents(isForced, this.destroyRef)
        // After a failure their tile stays as it is.
        .catch((error: unknown) => console.warn('[ProfileView] presents', error)),
    ]);
  }
}
