import { balance, banner, slider } from './blocks.ts';
import { type Brand, brandPicture } from './brand.ts';
import { demoOrganization } from './organization.ts';

const brand: Brand = {
  name: 'Уголь',
  slogan: 'Огонь, мясо, дым',
  accent: '#ff6a2b',
  onAccent: '#1a0d06',
  header: '#141416',
  onHeader: '#f5f2ee',
  page: '#141416',
  surface: '#212125',
  text: '#f5f2ee',
  picture: ['#3a2019', '#0f0f12'],
  foods: ['steak', 'burger', 'salad', 'soup', 'lemonade'],
};

/** A dark grill house. */
export const grill = demoOrganization({
  id: '0c5d7c1e-4b1f-4f0a-9a63-5a1f0a7e1a03',
  about: 'Тёмный гриль-бар',
  brand,
  blocks: () => [
    balance(),
    slider('news', [
      {
        file: brandPicture(
          brand,
          'banner',
          [1242, 621],
          { title: 'Стейк дня −30 %', text: 'По будням с 12 до 16' },
          'steak',
        ),
        tap: { action: 'content_item', param: 'steak' },
      },
      {
        file: brandPicture(
          brand,
          'banner',
          [1242, 621],
          { title: 'Бургер «Два дыма»', text: 'Копчёная грудинка и чеддер' },
          'burger',
        ),
        tap: { action: 'content_item', param: 'burger' },
      },
    ]),
    banner(
      'delivery',
      brandPicture(
        brand,
        'banner',
        [1242, 700],
        { title: 'Горячим за 45 минут', text: 'Доставим в термосумке' },
        'scooter',
      ),
      { action: 'catalog' },
      { wide: { title: 'Заказать доставку', action: 'shop' } },
    ),
  ],
});
