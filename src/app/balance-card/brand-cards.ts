import type { BrandCard } from './brand-card';
import { cards1To6And40 } from './cards/cards-1-6-and-40';

/** The clients with a card of their own, in the order in which they are looked for. */
export const brandCards: readonly BrandCard[] = [...cards1To6And40].sort((a, b) => a.slot - b.slot);
