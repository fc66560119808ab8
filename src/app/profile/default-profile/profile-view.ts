export type ProfileTile = 'balance' | 'status' | 'stamps' | 'invite' | 'presents' | 'spending';

/** What one brand's profile has other than the next one's. */
export interface ProfileView {
  /** The overview: each group is a card of its own. */
  readonly tiles: readonly (readonly ProfileTile[])[];
  /** The brand's own heading above the number of bonuses. */
  readonly balanceTitle?: string;
  /** What the brand calls its bonuses: it stands behind their number, in place of a heading. */
  readonly balanceUnit?: string;
  /** The category of articles about what bonuses are good for. */
  readonly spendingCategory?: string;
  /** Of the button that opens the customer's data. */
  readonly editIcon: string;
  readonly hasTabIcons: boolean;
  /** Whether addresses and cards have tabs follows from the shop's payment groups, else from its general settings. */
  readonly isByPaymentGroups: boolean;
  /** In the form, in this order. */
  readonly personalFields: readonly ('birthDate' | 'email')[];
  /** Who has told no birth date yet can do so, even where the backend lets nobody change his. */
  readonly canAddBirthDate: boolean;
  readonly canCancel: boolean;
  /** Who has no loyalty status yet sees the way to one all the same. */
  readonly isStatusForAll: boolean;
  /** Orders take the name that is saved here. */
  readonly isNameForOrders: boolean;
  /** Tells which cards the customer has to confirm at each payment. */
  readonly isConfirmationTold: boolean;
}

export const defaultProfileView: ProfileView = {
  tiles: [['balance', 'status'], ['stamps'], ['invite', 'presents']],
  editIcon: 'profile_settings',
  hasTabIcons: true,
  isByPaymentGroups: true,
  personalFields: ['birthDate', 'email'],
  canAddBirthDate: false,
  canCancel: false,
  isStatusForAll: false,
  isNameForOrders: true,
  isConfirmationTold: true,
};
