/*
 * Builds two organisations over the same long menu that differ only in id, description and
 * menu_type, so that the two layouts can be compared on equal data.
 */
import { bigMenu } from '../menu/big-menu.ts';
import { balance, suggestions } from './blocks.ts';
import type { Brand } from './brand.ts';
import { type Seed, demoOrganization } from './organization.ts';

const brand: Brand = {
  name: 'Всё сразу',
  slogan: 'Три тысячи блюд в сорока разделах',
  accent: '#2457c5',
  onAccent: '#ffffff',
  header: '#ffffff',
  onHeader: '#14203a',
  page: '#f3f6fc',
  surface: '#ffffff',
  text: '#14203a',
  picture: ['#7fa2ec', '#2457c5'],
  foods: ['banquet', 'burger', 'pizza'],
};

/**
 * Leaves out `id` and `about`, which Seed requires, so each call below has to add its own. The
 * spread is shallow: both organisations share this brand and menu.
 */
const seed: Pick<Seed, 'brand' | 'menu' | 'blocks'> = {
  brand,
  menu: bigMenu,
  blocks: ({ organization }) => [balance(), suggestions('menu', organization)],
};

/** A menu far too long, to see how fast it is: by categories, and as one list. */
export const warehouse = [
  demoOrganization({
    ...seed,
    id: '0c5d7c1e-4b1f-4f0a-9a63-5a1f0a7e1a08',
    about: 'Для замеров: 3000 блюд, разделы плиткой',
    appSettings: { menu_type: 1 },
  }),
  demoOrganization({
    ...seed,
    id: '0c5d7c1e-4b1f-4f0a-9a63-5a1f0a7e1a09',
    about: 'Для замеров: 3000 блюд одним списком',
    appSettings: { menu_type: 2 },
  }),
];
