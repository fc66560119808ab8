/*
 * Shows the shared default profile with the settings of one brand: the buyer record is passed
 * through untouched, and the constant view decides which tiles, fields and actions appear.
 */
import { Component, input } from '@angular/core';
import type { BuyerInfo } from '../../core/api/records/buyer-info';
import { DefaultProfileComponent } from '../default-profile/default-profile.component';
import { type ProfileView, defaultProfileView } from '../default-profile/profile-view';

@Component({
  selector: 'zk-gantermolo-profile',
  imports: [DefaultProfileComponent],
  template: '<zk-default-profile [data]="data()" [view]="view" />',
  styles: ':host { display: contents }',
})
export class GantermoloProfileComponent {
  readonly data = input.required<BuyerInfo>();

  /**
   * The defaults are spread first, so each key below replaces its default and a key left out keeps
   * it. Each inner array of tiles is one group, and the first tile of the first group, 'balance'
   * here, stands alone until all answers are in.
   */
  protected readonly view: ProfileView = {
    ...defaultProfileView,
    tiles: [['balance', 'status'], ['stamps'], ['invite']],
    balanceUnit: 'Тремлов',
    editIcon: 'edit',
    isByPaymentGroups: false,
    personalFields: ['email', 'birthDate'],
    canAddBirthDate: true,
    canCancel: true,
    isStatusForAll: true,
    isNameForOrders: false,
    isConfirmationTold: false,
  };
}
