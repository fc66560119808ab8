/** A counter is one of two kinds: stamps are collected up to a gift, a subscription is used up. */
export type ShtampType = 'shtamp' | 'subscription';

/** One promotion on the block. */
export interface ShtampCard {
  type: ShtampType;
  id?: string;
  value: number;
  maxValue: number;
  /** How much of the way is behind the customer: stamps collected, or visits used. */
  valuePercent: number;
  expire_at: string | null;
  name?: string;
  logo?: string;
  surpriseLogo?: string;
  iconSize?: string;
}

/** One promotion in the sheet. */
export interface ShtampsModalEntry {
  title?: string;
  /** Stamps collected, or visits left. */
  value?: number;
  maxValue: number;
  /** A position for each icon. */
  openedShtamps: number[];
  shortTitle?: string;
  description?: string;
  logo?: string;
  surpriseLogo?: string;
  iconSize?: string;
  expire_at?: string | null;
  name?: string;
  showFullInfo?: boolean;
}

export interface ShtampsModalGroup {
  /** Null for a subscription that counts everywhere. */
  salePoint: string | null;
  data: ShtampsModalEntry[];
}
