/*
 * Pins down how a product in the backend's form becomes a model: fields are renamed, numeric texts
 * become numbers, names lose their markup, nulls are dropped and sizes end up in one list.
 * `apiToModel` is a plain function, so no injector is needed. The choice of matcher matters here,
 * because `toEqual` does not tell an undefined field from an absent one.
 */
import type { ProductData } from '../../core/api/records/product';
import { apiToModel } from './product-model';

describe('apiToModel', () => {
  it('keeps what the backend says of a product under the names of the app, with numbers as numbers', () => {
    const model = apiToModel({
      id: 'pie',
      active: true,
      hidden: false,
      price: '49.90',
      quantity_min: 3,
      full_image_url: 'pie.png',
      allowed_physical_sale_points: null,
    });
    // `old_price` and the other numbers that were not sent are undefined in the model, which
    // `toEqual` passes over.
    expect(model).toEqual({
      id: 'pie',
      is_active: true,
      is_hidden: false,
      price: 49.9,
      quantity_min: 3,
      allowed_physical_sale_points: [],
    });
  });

  it('reads names as text, also of what belongs to a combo', () => {
    const tea = { id: 'tea', name: 'Чай <b>с&nbsp;мёдом</b> &amp; имбирь' };
    const name = 'Чай с мёдом & имбирь';
    const combo = apiToModel({ ...tea, kit: { groups: [{ id: 'drink', name: 'Напиток', items: [tea] }] } });
    expect(combo).toMatchObject({ name, kit: { groups: [{ items: [{ name }] }] } });
  });

  it('takes null for nothing, so that sheets and sums find their defaults', () => {
    const model = apiToModel({
      id: 'tea',
      unit: null,
      modifiers: { single: null, groups: [] },
      children: [{ id: 'small', modifiers: null }],
    } as unknown as ProductData);
    // The key has to be gone or undefined for a default to work: destructuring replaces undefined
    // but leaves null as it is.
    expect(Object.keys(model)).not.toContain('unit');
    expect(model.modifiers).toStrictEqual({ groups: [] });
    expect(Object.keys(model.children![0])).not.toContain('modifiers');
  });

  it('reads sizes from a list and from a table, in their order', () => {
    const small = { id: 'small', active: true, price: '90' };
    const large = { id: 'large', active: false, price: 120 };
    const sizes = [
      expect.objectContaining({ id: 'small', is_active: true, price: 90 }),
      expect.objectContaining({ id: 'large', is_active: false, price: 120 }),
    ];
    expect(apiToModel({ id: 'tea', children: [small, large] }).children).toEqual(sizes);
    expect(apiToModel({ id: 'tea', children: { small, large } }).children).toEqual(sizes);
    // null stands for no sizes and gives an empty list, while a field that was not sent leaves
    // `children` out of the model.
    expect(apiToModel({ id: 'tea', children: null }).children).toEqual([]);
    expect(apiToModel({ id: 'tea' })).not.toHaveProperty('children');
  });
});
