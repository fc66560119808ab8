import type { Type } from '@angular/core';
import type { OrgService } from '../core/org/org.service';
import type { CardBlockBase } from './card-block.base';

interface BrandCard {
  /** Its place in the order in which the clients are looked for. */
  slot: number;
  getter: Extract<keyof OrgService, `is${string}`>;
  /** An organisation needs one card of them all, so each is fetched apart. */
  load: () => Promise<Type<CardBlockBase>>;
}

/** The clients with a card of their own. */
export const brandCards: readonly BrandCard[] = [
  {
    slot: 1,
    getter: 'isKetto',
    load: async () => (await import('./cards/ketto-card.block')).KettoCardBlock,
  },
  {
    slot: 2,
    getter: 'isQuennivar',
    load: async () => (await import('./cards/quennivar-card.block')).QuennivarCardBlock,
  },
  {
    slot: 3,
    getter: 'isMiravelle',
    load: async () => (await import('./cards/miravelle-card.block')).MiravelleCardBlock,
  },
  {
    slot: 4,
    getter: 'isNebrisk',
    load: async () => (await import('./cards/nebrisk-card.block')).NebriskCardBlock,
  },
  {
    slot: 5,
    getter: 'isBastiloy',
    load: async () => (await import('./cards/bastil-card.block')).BastilCardBlock,
  },
  {
    slot: 6,
    getter: 'isSaldivo',
    load: async () => (await import('./cards/saldivo-card.block')).SaldivoCardBlock,
  },
  {
    slot: 40,
    getter: 'isBrisvelta',
    load: async () => (await import('./cards/brisvelta-card.block')).BrisveltaCardBlock,
  },
];
