export type ProfileTile = 'balance' | 'status' | 'stamps' | 'invite' | 'presents';

/** What one brand's profile has other than the next one's. */
export interface ProfileView {
  /** The overview: each group is a card of its own. */
  readonly tiles: readonly (readonly ProfileTile[])[];
}

export const defaultProfileView: ProfileView = {
  tiles: [['balance', 'status'], ['stamps'], ['invite', 'presents']],
};
