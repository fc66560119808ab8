/*
 * Wraps the shared default profile for one brand and hands it a fixed view along with the buyer
 * record. Unlike a pure wrapper it also has a side effect: on start it reads the stored country
 * and sets the phone mask in the shared ValidateService.
 */
import { Component, OnInit, inject, input } from '@angular/core';
import type { BuyerInfo } from '../../core/api/records/buyer-info';
import { readStoredCountry } from '../../core/phone/stored-country';
import { StorageService } from '../../core/storage/storage.service';
import { ValidateService } from '../../core/validation/validate.service';
import { vaskelineBonusContent } from '../../content/client-content';
import { DefaultProfileComponent } from '../default-profile/default-profile.component';
import { type ProfileView, defaultProfileView } from '../default-profile/profile-view';

@Component({
  selector: 'zk-vaskeline-profile',
  imports: [DefaultProfileComponent],
  template: '<zk-default-profile [data]="data()" [view]="view" />',
  styles: ':host { display: contents }',
})
export class VaskelineProfileComponent implements OnInit {
  readonly data = input.required<BuyerInfo>();

  private readonly storageService = inject(StorageService);
  private readonly validateService = inject(ValidateService);

  /**
   * Keys after the spread win over the defaults. The spendingCategory is what the main profile
   * opens as a content list from its presentContent method.
   */
  protected readonly view: ProfileView = {
    ...defaultProfileView,
    tiles: [['spending', 'status'], ['invite', 'balance'], ['stamps']],
    balanceTitle: 'Бонусов',
    spendingCategory: vaskelineBonusContent.idSubMenu.bar.to,
    hasTabIcons: false,
    canAddBirthDate: true,
    isStatusForAll: true,
    isByPaymentGroups: false,
    isConfirmationTold: false,
  };

  /** Sets the phone mask of the customer's country, for the phone fields of the pages that follow. */
  async ngOnInit(): Promise<void> {
    // Angular does not wait for this promise, so the profile is drawn before the mask is set. A
    // missing country or an empty mask leaves the current mask as it is.
    const country = await readStoredCountry(this.storageService);
    if (country?.mask) this.validateService.setPhoneMask(country.mask);
  }
}
