/*
 * Maps getters of OrgService to functions that import a card's module only when called.
 * BrandCardService goes through the keys in the order written here, takes the first whose getter
 * is true and calls its function; a client without an entry gets the default card. The order
 * therefore decides whenever two getters are true for one organisation. The spec draws each entry
 * as well, so a new one needs a demo organisation whose client bears the getter's name without
 * "is".
 */
import type { Type } from '@angular/core';
import type { OrgService } from '../core/org/org.service';
import type { CardBlockBase } from './card-block.base';

/** How `OrgService` is asked whether the app serves a client. */
export type ClientGetter = Extract<keyof OrgService, `is${string}`>;

/** The clients with a card of their own. An organisation needs one card of them all, so each is fetched apart. */
export const brandCards: Partial<Record<ClientGetter, () => Promise<Type<CardBlockBase>>>> = {
  // The path is written out in each entry, because a bundler can split off a module only when it
  // can read the path from the code.
  isKetto: async () => (await import('./cards/ketto-card.block')).KettoCardBlock,
  isQuennivar: async () => (await import('./cards/quennivar-card.block')).QuennivarCardBlock,
  isMiravelle: async () => (await import('./cards/miravelle-card.block')).MiravelleCardBlock,
  isNebrisk: async () => (await import('./cards/nebrisk-card.block')).NebriskCardBlock,
  isBastiloy: async () => (await import('./cards/bastil-card.block')).BastilCardBlock,
  isSaldivo: async () => (await import('./cards/saldivo-card.block')).SaldivoCardBlock,
  isFaroquest: async () => (await import('./cards/faroquest-card.block')).FaroquestCardBlock,
  isGantermolo: async () => (await import('./cards/gantermolo-card.block')).GantermoloCardBlock,
  isHestungo: async () => (await import('./cards/hestungo-card.block')).HestungoCardBlock,
  isFenwirra: async () => (await import('./cards/fenwirra-card.block')).FenwirraCardBlock,
  isTremaldo: async () => (await import('./cards/tremaldo-card.block')).TremaldoCardBlock,
  isTessvane: async () => (await import('./cards/tessvane-card.block')).TessvaneCardBlock,
  isPrallGroup: async () => (await import('./cards/prallgroup-card.block')).PrallGroupCardBlock,
  // These three cards share one module, which is loaded once however many of them are asked for;
  // only the class taken from it differs.
  isPomvery: async () => (await import('./cards/pomvery-card.block')).PomveryCardBlock,
  isPomveryKz: async () => (await import('./cards/pomvery-card.block')).PomveryKzCardBlock,
  isPomveryBy: async () => (await import('./cards/pomvery-card.block')).PomveryByCardBlock,
  isOrbeline: async () => (await import('./cards/orbeline-card.block')).OrbelineCardBlock,
  isKorvedun: async () => (await import('./cards/korvedun-card.block')).KorvedunCardBlock,
  isQuorvane: async () => (await import('./cards/quorvane-card.block')).QuorvaneCardBlock,
  isTulvessa: async () => (await import('./cards/tulvessa/tulvessa-card.block')).TulvessaCardBlock,
  isSylquen: async () => (await import('./cards/sylquen-card.block')).SylquenCardBlock,
  isGorvandish: async () => (await import('./cards/gorvandish-card.block')).GorvandishCardBlock,
  isMorqilla: async () => (await import('./cards/morqilla-card.block')).MorqillaCardBlock,
  isDorrisk: async () => (await import('./cards/dorrisk-card.block')).DorriskCardBlock,
  // Comes before isRibellonPyrelle, so this card is drawn should both getters ever be true.
  isRibellon: async () => (await import('./cards/ribellon-card.block')).RibellonCardBlock,
  isRibellonPyrelle: async () => (await import('./cards/ribellon-card.block')).RibellonPyrelleCardBlock,
  isBrisvelta: async () => (await import('./cards/brisvelta-card.block')).BrisveltaCardBlock,
};
