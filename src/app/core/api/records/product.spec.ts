/*
 * Pins down how sent products become the app's own: which spellings are equal, where names, prices
 * and pictures are borrowed from, and which entries are dropped. Expectations use toEqual, which
 * passes over members that are undefined, so a value that was not told need not be listed.
 */
import { readProduct, readProductRows } from './product';

it('reads one product alike from backends that write it differently', () => {
  const plain = {
    id: 'pie',
    name: 'Пирог',
    price: 49.9,
    quantity_min: 3,
    images_url: ['pie.png'],
    stock_count: '2',
    allowed_physical_sale_points: [{ id: 'bar', amount: 1 }],
  };
  expect(readProduct({ ...plain, active: true, hidden: false, cook: 'Анна' })).toEqual({
    ...plain,
    is_active: true,
    is_hidden: false,
  });
  const sent = { ...plain, price: '49.90', quantity_min: '3', images_url: [], image_url: 'pie.png' };
  // The empty picture list gives way to image_url, and empty modifiers and kit leave no member
  // behind.
  expect(readProduct({ ...sent, unit: null, modifiers: [], kit: [], stock_count: 2 })).toEqual({
    ...plain,
    image_url: 'pie.png',
  });
});

it.each([
  [0, undefined],
  [null, undefined],
  ['0', '0'],
  [7, '7'],
])('takes a stock of %j for %j, since the number 0 stands for no limit', (stock_count, read) => {
  expect(readProduct({ id: 'pie', stock_count }).stock_count).toBe(read);
});

it('gives modifiers the names of the brand, and the prices that stand only beside them', () => {
  const free = { id: 'mint', name: 'M-12', price: 0 };
  const { modifiers } = readProduct({
    id: 'latte',
    modifiers: {
      single: [{ id: 'mint', name: 'M-12' }],
      groups: [{ id: 'syrup', name: 'Сироп', modifiers: { 7: free, 8: { id: 'oat', name: 'Овсяное' } } }],
    },
    modifiers_info: { mint: { name: 'Мята', price: '40.00' } },
  });
  // The single mint has no price and takes 40 from modifiers_info; the grouped one keeps its 0,
  // since only a missing price is filled. Oat has no entry there and keeps its own name.
  expect(modifiers).toEqual({
    single: [{ id: 'mint', name: 'Мята', price: 40 }],
    groups: [
      {
        id: 'syrup',
        name: 'Сироп',
        modifiers: [
          { id: 'mint', name: 'Мята', price: 0 },
          { id: 'oat', name: 'Овсяное' },
        ],
      },
    ],
  });
});

it('names sizes with their dish, which the cart would not tell', () => {
  const names = (dish: string, ...sizes: string[]) =>
    readProduct({ id: 'd', name: dish, children: sizes.map((name) => ({ id: name, name })) }).children?.map(
      ({ name }) => name,
    );
  // "450 мл" contains no word of the dish, so the name goes in front; the other size has it
  // already.
  expect(names('Латте', '450 мл', 'Латте 250 мл')).toEqual(['Латте 450 мл', 'Латте 250 мл']);
  // Words of two letters are ignored, so here only the whole name "Фо Бо" can match.
  expect(names('Фо Бо', 'Фо Бо 350 мл')).toEqual(['Фо Бо 350 мл']);
  // Markup is removed first; then the one word "Маргарита" is enough.
  expect(names('Пицца <b>Маргарита</b>', 'Маргарита, 30 см')).toEqual(['Маргарита, 30 см']);
});

it('gives sizes without pictures those of their dish', () => {
  const children = [{ id: 'small' }, { id: 'large', image_url: 'large.png' }];
  const { children: sizes } = readProduct({ id: 'pizza', image_url: 'pizza.png', children });
  expect(sizes?.map(({ images_url }) => images_url)).toEqual([['pizza.png'], ['large.png']]);
});

it('reads names as text, also in a combo, and leaves their markup to the tiles', () => {
  const tea = { id: 'tea', name: 'Чай <b>с&nbsp;мёдом</b> &amp; имбирь' };
  const rows = readProductRows({
    lunch: { ...tea, id: 'lunch', kit: { groups: [{ id: 'drink', items: { 1: tea, 2: null } }] } },
    gone: null,
    nameless: { name: 'Без номера' },
  });
  const name = 'Чай с мёдом & имбирь';
  // The null item is gone, while the group's untold name and required flag get their usual values.
  const groups = [{ id: 'drink', name: '', required: false, items: [{ id: 'tea', name }] }];
  // The row keeps the markup that its product loses; the entry without an id makes no row.
  expect(rows).toEqual([{ name: tea.name, product: { id: 'lunch', name, kit: { groups } } }]);
});

it('has a name for whatever stands in the cart, which shows a charge by nothing else', () => {
  expect(readProduct({ id: 'bag', name: null })).toEqual({ id: 'bag', name: '' });
  // The type sent as text is turned into a number before it is compared with the service type.
  expect(readProduct({ id: 'packing', type: '3' })).toEqual({ id: 'packing', name: 'Услуга', type: 3 });
});
