import { pictureAddress } from '../pictures/picture.ts';
import { type Brand, brandLogo, brandPicture } from './brand.ts';
import type { DemoOrganization } from './organization.ts';

type Draw = (brand: Brand, size: [number, number]) => string;

const plain = (color: string) => color.replace('#', '');

/** A shade of the card's colour on which its words read at least as well. */
function deeper({ accent, onAccent }: Brand): string {
  const goal = parseInt(onAccent.slice(1, 3), 16) > 127 ? 0 : 255;
  const channels = [1, 3, 5].map((at) => parseInt(accent.slice(at, at + 2), 16));
  return channels
    .map((channel) => Math.round(channel + (goal - channel) * 0.3).toString(16))
    .map((channel) => channel.padStart(2, '0'))
    .join('');
}

const invitation: Draw = (brand, size) =>
  brandPicture(brand, 'banner', size, {
    title: 'Войдите и копите бонусы',
    text: 'Первые 100 — за знакомство',
  });

/** Leaves its foot to a button. */
const greeting: Draw = (brand, size) => brandPicture(brand, 'banner', size, { title: 'Копите бонусы' });

/** Behind the numbers of a card. */
const background: Draw = (brand, [width, height]) =>
  pictureAddress('card', {
    width,
    height,
    from: plain(brand.accent),
    to: deeper(brand),
    food: brand.foods[0],
  });

/** One of the brand's dishes in place of its sign. */
const brandSign = (brand: Brand, dish: number, size: [number, number]) =>
  brandLogo({ ...brand, foods: [brand.foods[dish] ?? brand.foods[0]] }, brand.text, size);

/** By the first word of the file's name; all others are backgrounds. */
const roles: Record<string, Draw> = {
  auth: invitation,
  login: invitation,
  greeting,
  /** On the brand's colour, and on the light ground of other cards. */
  logo: (brand, size) => brandLogo(brand, brand.onAccent, size),
  mark: (brand, size) => brandLogo(brand, brand.text, size),
  gold: (brand, size) => brandLogo(brand, '#f4d35e', size),
  /** One for each step of a loyalty ladder. */
  first: (brand, size) => brandSign(brand, 0, size),
  second: (brand, size) => brandSign(brand, 1, size),
  third: (brand, size) => brandSign(brand, 2, size),
  /** Buttons that are pictures. */
  profile: (brand, size) => brandPicture(brand, 'banner', size, { title: 'Профиль' }),
  show: (brand, size) => brandPicture(brand, 'banner', size, { title: 'Показать код' }, 1),
  header: (brand, size) => brandPicture(brand, 'table', size),
  twinkle: (brand, size) => brandPicture(brand, 'sparks', size),
  foot: (brand, size) => brandPicture(brand, 'pattern', size),
  code: (brand, [width, height]) =>
    pictureAddress('code', {
      width,
      height,
      from: plain(brand.text),
      to: plain(brand.text),
      ink: plain(brand.page),
      title: 'Показать код',
    }),
};

/**
 * The files that a client's card names at fixed addresses, `<organisation>/<name>-<width>x<height>.svg`, each
 * drawn in the brand's colours and in the size that the card asks for.
 */
export function brandFile(path: string, organizations: readonly DemoOrganization[]): string | null {
  const found = /^([\w-]+)\/([a-z]+)\w*-(\d{1,4})x(\d{1,4})\.svg$/.exec(path);
  const brand = organizations.find(({ id }) => id === found?.[1])?.brand;
  if (!found || !brand) return null;
  const [, , role, width, height] = found;
  const draw = Object.hasOwn(roles, role) ? roles[role] : background;
  return draw(brand, [Number(width), Number(height)]);
}
