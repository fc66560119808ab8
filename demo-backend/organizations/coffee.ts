import { balance, banner, buttonRow, slider, text } from './blocks.ts';
import { type Brand, brandPicture } from './brand.ts';
import { demoOrganization } from './organization.ts';

const brand: Brand = {
  name: 'Тёплая кружка',
  slogan: 'Кофе, ради которого встают пораньше',
  accent: '#a8451f',
  onAccent: '#ffffff',
  header: '#fffaf4',
  onHeader: '#33211a',
  page: '#fbf3ea',
  surface: '#ffffff',
  text: '#33211a',
  picture: ['#c8703c', '#7a3b1e'],
  foods: ['latte', 'croissant', 'cappuccino', 'cake', 'breakfast', 'donut'],
};

/** A light café with everything switched on: the organisation to start with. */
export const coffee = demoOrganization({
  id: '0c5d7c1e-4b1f-4f0a-9a63-5a1f0a7e1a01',
  about: 'Обычная кофейня: доставка, самовывоз, предзаказ ко времени',
  brand,
  blocks: () => [
    balance({ balance_detailed: true, balance_card_payment_code: true }),
    slider('news', [
      {
        file: brandPicture(
          brand,
          'banner',
          [1242, 621],
          { title: 'Завтрак с капучино за 390 ₽', text: 'До 12:00, каждый день' },
          'breakfast',
        ),
        tap: { action: 'content_item', param: 'breakfast' },
      },
      {
        file: brandPicture(
          brand,
          'banner',
          [1242, 621],
          { title: 'Круассан в подарок', text: 'К любому большому кофе' },
          'croissant',
        ),
        tap: { action: 'content_item', param: 'croissant' },
      },
      {
        file: brandPicture(
          brand,
          'banner',
          [1242, 621],
          { title: 'Пригласите друга', text: 'Вам и ему по 200 бонусов' },
          'cake',
        ),
        tap: { action: 'invite_friend_code' },
      },
    ]),
    buttonRow(
      'quick',
      [
        {
          file: brandPicture(brand, 'tile', [400, 400], { title: 'Меню' }, 'latte'),
          tap: { action: 'catalog' },
        },
        {
          file: brandPicture(brand, 'tile', [400, 400], { title: 'Кафе рядом' }, 'croissant'),
          tap: { action: 'sale_point_map' },
        },
        {
          file: brandPicture(brand, 'tile', [400, 400], { title: 'Подарки' }, 'gift'),
          tap: { action: 'promocode' },
        },
      ],
      [400, 400],
    ),
    banner(
      'order',
      brandPicture(
        brand,
        'banner',
        [1242, 760],
        { title: 'Закажите заранее', text: 'Кофе будет ждать вас на стойке' },
        'cappuccino',
      ),
      { action: 'catalog' },
      {
        size: [1242, 760],
        buttons: [
          { title: 'Доставка', action: 'shop' },
          { title: 'Самовывоз', action: 'shop' },
        ],
      },
    ),
    text(
      'story',
      '<h3>Обжариваем сами</h3><p>Каждый вторник — новая партия зерна из нашей обжарочной на Чистых прудах.</p>',
      { action: 'content_item', param: 'roastery' },
    ),
  ],
});
