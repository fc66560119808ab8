import { Location } from '@angular/common';
import { Component, computed, effect, inject, input, signal, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { combineLatest, filter } from 'rxjs';
import type { BuyerInfo } from '../../core/api/records/buyer-info';
import { HistoryPurchasesComponent } from '../../history/history-purchases/history-purchases.component';
import { PurchasesStateService } from '../../history/purchases-state.service';
import { AcquiringCardsStateService } from '../../state/acquiring-cards/acquiring-cards-state.service';
import { DeliveryAddressStateService } from '../../state/delivery-address/delivery-address-state.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';
import { AccountService } from '../account/account.service';
import { DefaultAddressesInfoComponent } from './default-addresses-info.component';
import { DefaultCardsInfoComponent } from './default-cards-info.component';
import { DefaultMainProfileComponent } from './default-main-profile.component';
import { DefaultPersonalInfoComponent } from './default-personal-info.component';
import { DefaultRemoveProfileComponent } from './default-remove-profile.component';
import { DefaultToggleBoxComponent } from './default-toggle-box.component';
import { DefaultUserInfoComponent } from './default-user-info.component';
import { ProfileTab, canShowAddresses, canShowCards, readTab } from './profile-tab';
import { defaultProfileView } from './profile-view';

/**
 * The customer's name above an overview, or above one of four tabs. The page's address tells which: it brings back
 * the same tab when the customer returns from another page.
 */
@Component({
  selector: 'zk-default-profile',
  imports: [
    DefaultAddressesInfoComponent,
    DefaultCardsInfoComponent,
    DefaultMainProfileComponent,
    DefaultPersonalInfoComponent,
    DefaultRemoveProfileComponent,
    DefaultToggleBoxComponent,
    DefaultUserInfoComponent,
    HistoryPurchasesComponent,
  ],
  // Here, so that each list is still there when the customer comes back to its tab.
  providers: [AcquiringCardsStateService, DeliveryAddressStateService],
  templateUrl: './default-profile.component.html',
  styles: `
    :host {
      grid-template-rows: auto auto 1fr;
      min-height: 100%;
    }

    /* Whichever tab is empty says so at the same height. */
    app-history-purchases {
      align-self: start;
    }
  `,
  host: { class: 'page-blocks' },
})
export class DefaultProfileComponent {
  readonly data = input.required<BuyerInfo>();
  readonly view = input(defaultProfileView);

  private readonly location = inject(Location);
  private readonly purchasesStateService = inject(PurchasesStateService);
  private readonly route = inject(ActivatedRoute);
  private readonly router = inject(Router);
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);
  protected readonly accountService = inject(AccountService);
  protected readonly tabs = ProfileTab;

  protected readonly $tab = signal<ProfileTab | null>(null);
  private readonly $shop = computed(() => ({
    ...this.shopSettingsStateService.$settings(),
    ...(!this.view().isByPaymentGroups && { deliveryPaymentGroups: [] }),
  }));
  protected readonly $canShowAddresses = computed(() => canShowAddresses(this.$shop()));
  protected readonly $canShowCards = computed(() => canShowCards(this.$shop()));

  constructor() {
    combineLatest([this.route.fragment, this.route.queryParamMap])
      .pipe(
        // Only the first address counts on the way back: it leads out of the profile, but may pass an older tab.
        filter((_, index) => !index || this.router.currentNavigation()?.trigger !== 'popstate'),
        takeUntilDestroyed(),
      )
      .subscribe(([fragment, query]) => {
        const isEditProfile = String(query.get('isEditProfile')) === 'true';
        this.$tab.set(readTab(fragment) ?? (isEditProfile ? ProfileTab.INFO : null));
      });
    effect(() => {
      if (this.$tab() === ProfileTab.HISTORY)
        untracked(() => void this.purchasesStateService.fetchHistory(true));
    });
  }

  /** Replaces the last tab in the history, so that one step back leaves the profile. */
  protected openTab(tab: ProfileTab | null): void {
    void this.router.navigate(['/profile/view'], {
      fragment: tab ?? undefined,
      replaceUrl: true,
      // Kept, since `BrowserBackService` counts the sheets' places in the history there.
      state: this.location.getState() as Record<string, unknown>,
    });
  }
}
