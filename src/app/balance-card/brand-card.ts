import type { Type } from '@angular/core';
import type { OrgService } from '../core/org/org.service';
import type { CardBlockBase } from './card-block.base';

export interface BrandCard {
  /** Its place in the order in which the clients are looked for. */
  slot: number;
  getter: Extract<keyof OrgService, `is${string}`>;
  /** An organisation needs one card of them all, so each is fetched apart. */
  load: () => Promise<Type<CardBlockBase>>;
}
