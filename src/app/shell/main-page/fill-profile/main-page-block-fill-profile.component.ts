/*
 * Shows a button with the text that the block's data carry, and a click on it hands over to the
 * navigation service, so the block keeps no state of its own.
 */
import { Component, inject, input } from '@angular/core';
import { NavigationService } from '../../../core/navigation/navigation.service';
import type { MainPageData } from '../../../state/main-page/main-page.records';
import { BalanceButtonStyleBase } from './balance-button-style.base';

/** Invites a customer to complete his profile, in the organisation's own words. */
@Component({
  selector: 'main-page-block-fill-profile',
  template: ` <button type="button" (click)="editProfile()">{{ data().fill_profile_message }}</button> `,
  styleUrl: './main-page-block-fill-profile.component.scss',
})
export class MainPageBlockFillProfileComponent extends BalanceButtonStyleBase {
  readonly data = input.required<MainPageData>();
  private readonly navigationService = inject(NavigationService);

  protected editProfile(): void {
    // The promise is dropped on purpose with void, since nothing here waits for the page to open.
    void this.navigationService.profileEdit();
  }
}
