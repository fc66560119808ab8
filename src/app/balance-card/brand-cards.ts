import type { Type } from '@angular/core';
import type { OrgService } from '../core/org/org.service';
import type { CardBlockBase } from './card-block.base';

/** How `OrgService` is asked whether the app serves a client. */
export type ClientGetter = Extract<keyof OrgService, `is${string}`>;

/** The clients with a card of their own. An organisation needs one card of them all, so each is fetched apart. */
export const brandCards: Partial<Record<ClientGetter, () => Promise<Type<CardBlockBase>>>> = {
  isKetto: async () => (await import('./cards/ketto-card.block')).KettoCardBlock,
  isQuennivar: async () => (await import('./cards/quennivar-card.block')).QuennivarCardBlock,
  isMiravelle: async () => (await import('./cards/miravelle-card.block')).MiravelleCardBlock,
  isNebrisk: async () => (await import('./cards/nebrisk-card.block')).NebriskCardBlock,
  isBastiloy: async () => (await import('./cards/bastil-card.block')).BastilCardBlock,
  isSaldivo: async () => (await import('./cards/saldivo-card.block')).SaldivoCardBlock,
  isBrisvelta: async () => (await import('./cards/brisvelta-card.block')).BrisveltaCardBlock,
};
