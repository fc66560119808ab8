/*
 * Shows the customer's referral code and hands an invitation with it to the phone's share sheet.
 * The page provides its own state service, so code and loading state live as long as the page
 * does. Opening the page and pulling it down take the same path through the private fetch, which
 * differs only in whether it forces a new load. Failures of that fetch end there, so its callers
 * need no handling of their own.
 */
import { Component, DestroyRef, ElementRef, OnInit, inject, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { EmptyPageComponent } from '../../core/error-page/empty-page.component';
import { ErrorPageComponent } from '../../core/error-page/error-page.component';
import { ToastControllerService } from '../../core/overlay/toast-controller.service';
import { SharePlugin } from '../../core/platform/share.plugin';
import { SafeHtmlPipe } from '../../core/texts/safe-html.pipe';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { WordsPipe } from '../../core/texts/words.pipe';
import { PageHeaderComponent } from '../../page/page-header/page-header.component';
import { isScrolledToTop } from '../../page/refresher/is-scrolled-to-top';
import { RefresherComponent } from '../../page/refresher/refresher.component';
import { AppSettingsStateService } from '../../state/app-settings/app-settings-state.service';
import { InviteFriendSkeletonComponent } from './invite-friend-skeleton.component';
import { InviteFriendStateService } from './invite-friend-state.service';

/** The code by which a customer brings others, to be read out or sent. */
@Component({
  selector: 'app-invite-friend',
  imports: [
    EmptyPageComponent,
    ErrorPageComponent,
    InviteFriendSkeletonComponent,
    IonContent,
    IonFooter,
    PageHeaderComponent,
    RefresherComponent,
    SafeHtmlPipe,
    VarTextPipe,
    WordsPipe,
  ],
  providers: [InviteFriendStateService],
  templateUrl: './invite-friend.page.html',
  styleUrl: './invite-friend.page.scss',
})
export class InviteFriendPage implements OnInit {
  private readonly appSettingsStateService = inject(AppSettingsStateService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly sharing = inject(SharePlugin);
  private readonly variablesStateService = inject(VariablesStateService);
  private readonly toastControllerService = inject(ToastControllerService);
  protected readonly inviteFriendStateService = inject(InviteFriendStateService);

  /**
   * Without the read option, a reference on a component would give the component's instance
   * instead of its element.
   */
  private readonly content = viewChild.required<string, ElementRef<HTMLElement>>('content', {
    read: ElementRef,
  });
  /**
   * Gets the query itself and not its value: a required query throws when it is read before the
   * view exists.
   */
  protected readonly $isAllowRefresher = isScrolledToTop(this.content);

  ngOnInit(): void {
    // Angular doesn't wait for this promise. It can be let go because the fetch below catches its
    // rejection.
    void this.fetchReferralCode();
  }

  /**
   * The event is optional, so the same method also serves a retry that has no refresher to hide.
   */
  protected async doRefresh(event?: { target: RefresherComponent }): Promise<void> {
    await this.fetchReferralCode(true);
    // Reached after a failed load too, since the fetch doesn't reject; otherwise the refresher
    // would go on turning.
    event?.target.hideRefresher();
  }

  protected async shareCode(): Promise<void> {
    const title = this.variablesStateService.getVariable('inviteFriend.dialogTitle');
    const code = this.inviteFriendStateService.$referralCode();
    const text = this.appSettingsStateService.sms_invite_text.replaceAll('{{code}}', code);
    try {
      const { activityType } = await this.sharing.share({ title, dialogTitle: title, text });
      // Only copying gets a message of its own. After other ways of sharing the page adds nothing.
      if (activityType === 'clipboard')
        await this.toastControllerService.showToast('Приглашение скопировано');
    } catch (error) {
      // Mostly the customer has closed the phone's sheet. The code still shows.
      console.warn('[InviteFriend] not shared', error);
    }
  }

  /**
   * The default leaves content that is already shown in place; true is passed on to the state to
   * load again.
   */
  private async fetchReferralCode(isForceCache = false): Promise<void> {
    // The customer has been told why, and the page offers another try.
    await this.inviteFriendStateService
      .fetchReferralCode(isForceCache, this.destroyRef)
      .catch(() => undefined);
  }
}
