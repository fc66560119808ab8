/*
 * Ties slots 1 to 6 and 40 to their card classes. Each load imports its module only when called,
 * so a card's code can be fetched on demand, and resolves to the class itself rather than the
 * module.
 */
import type { BrandCard } from '../brand-card';

export const cards1To6And40: readonly BrandCard[] = [
  {
    slot: 1,
    getter: 'isKetto',
    load: async () => (await import('./ketto-card.block')).KettoCardBlock,
  },
  {
    slot: 2,
    getter: 'isQuennivar',
    load: async () => (await import('./quennivar-card.block')).QuennivarCardBlock,
  },
  {
    slot: 3,
    getter: 'isMiravelle',
    load: async () => (await import('./miravelle-card.block')).MiravelleCardBlock,
  },
  {
    slot: 4,
    getter: 'isNebrisk',
    load: async () => (await import('./nebrisk-card.block')).NebriskCardBlock,
  },
  {
    slot: 5,
    getter: 'isBastiloy',
    // The getter says Bastiloy where the module and the class say Bastil.
    load: async () => (await import('./bastil-card.block')).BastilCardBlock,
  },
  {
    slot: 6,
    getter: 'isSaldivo',
    load: async () => (await import('./saldivo-card.block')).SaldivoCardBlock,
  },
  {
    slot: 40,
    getter: 'isBrisvelta',
    load: async () => (await import('./brisvelta-card.block')).BrisveltaCardBlock,
  },
];
