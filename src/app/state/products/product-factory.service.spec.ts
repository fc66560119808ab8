/*
 * Checks how products from the backend become rows for tiles: the order of the rows, one
 * unreadable product among good ones, and the picture addresses. The tests take the service from
 * the root injector with its real dependencies, so the addresses are those that the image service
 * builds.
 */
import { TestBed } from '@angular/core/testing';
import type { ProductData } from '../../core/api/records/product';
import { ProductFactoryService } from './product-factory.service';

describe('ProductFactoryService', () => {
  it('puts what can be ordered first and otherwise keeps the order', () => {
    const rows = TestBed.inject(ProductFactoryService).getProductList({
      a: { id: 'a', name: 'А' },
      b: { id: 'b', active: true },
      c: { id: 'c', active: false },
      d: { id: 'd', active: true },
    });
    // The sort counts a missing `active` as 0, like the false of `c`; `b` and `d` count 1 and go
    // ahead, and equal rows keep their order.
    expect(rows.map(({ product }) => product.id)).toEqual(['b', 'd', 'a', 'c']);
    expect(rows[2].name).toBe('А');
  });

  it('leaves out a product that cannot be read, and shows the others', () => {
    vi.spyOn(console, 'error').mockReturnValue();
    const products = { tea: { id: 'tea' }, broken: null as unknown as ProductData };
    const rows = TestBed.inject(ProductFactoryService).getProductList(products);
    expect(rows.map(({ product }) => product.id)).toEqual(['tea']);
  });

  it('shows small pictures, keeps the addresses of the large ones, and changes nothing of what it was given', () => {
    const productFactoryService = TestBed.inject(ProductFactoryService);
    const sent = { id: 'tea', images_url: ['a.png', 'b.png'] };
    // A deep copy, since a plain reference would change together with `sent` and hide it.
    const copy = structuredClone(sent);
    const tea = productFactoryService.getProductModel(sent);
    // The tile's side of 200 times the coefficient 2 gives the 400.
    expect(tea.images_url).toEqual([
      expect.stringMatching(/400x400\.jpg\/a\.png$/),
      expect.stringMatching(/400x400\.jpg\/b\.png$/),
    ]);
    expect(tea.source_images_url).toEqual(sent.images_url);
    expect(sent).toEqual(copy);
    expect(productFactoryService.getProductModel({ id: 'pie', image_url: 'pie.png' }).images_url).toEqual([
      expect.stringMatching(/pie\.png$/),
    ]);
    // Without a picture there is still one empty address, not an empty list.
    expect(productFactoryService.getProductModel({ id: 'air' }).images_url).toEqual(['']);
  });
});
