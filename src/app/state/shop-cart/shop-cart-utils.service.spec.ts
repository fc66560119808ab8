/*
 * Checks how a cart row is changed, described, opened, priced and illustrated. Stubs replace the
 * cart state, the image service and the navigation service, so what the utils service asks of them
 * can be read back. The cart stub writes its calls into one shared list, which lets a test compare
 * their order as well as their arguments. The price and picture pipes are called directly with
 * plain rows.
 */
import { TestBed } from '@angular/core/testing';
import { ImageService } from '../../core/image/image.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { ProductImagePipe } from './product-image.pipe';
import { ProductPricePipe } from './product-price.pipe';
import { ShopCartStateService } from './shop-cart-state.service';
import { ShopCartUtilsService } from './shop-cart-utils.service';

describe('rows of the cart', () => {
  const steps: unknown[] = [];
  const openShopProductViewModal = vi.fn();
  const feature = { feature_id: 'small', is_default: false, price_diff: 0 };
  const tea = { id: 'tea', external_id: 'till-tea', price: 100 };

  beforeEach(() => {
    steps.length = 0;
    // Builds a stub method that logs its name and first argument. `void` makes it return
    // undefined, not the new length that push gives.
    const step = (name: string) => (details: unknown) => void steps.push([name, details]);
    TestBed.configureTestingModule({
      providers: [
        {
          provide: ShopCartStateService,
          useValue: { handleAddItem: step('add'), remove: step('remove'), remoteCalcCart: step('price') },
        },
        { provide: ImageService, useValue: { resizeCoverW: ({ url }: { url?: string }) => url ?? null } },
        { provide: NavigationService, useValue: { openShopProductViewModal } },
      ],
    });
  });

  it('change the variant that they show, and have it priced', () => {
    const shopCartUtilsService = TestBed.inject(ShopCartUtilsService);
    const row = { product: tea, feature };
    shopCartUtilsService.increaseItemCount(row);
    shopCartUtilsService.decreaseItemCount(row);
    // Each change must come before its pricing, and `true` marks the cart view. The 3 is the
    // source used when the caller names none.
    expect(steps).toEqual([
      ['add', { ...row, cartAddSource: 3 }],
      ['price', true],
      ['remove', row],
      ['price', true],
    ]);
  });

  it('name their modifiers, those of groups first', () => {
    const shopCartUtilsService = TestBed.inject(ShopCartUtilsService);
    const sauce = { id: 'sauce', name: 'Соус', price: 0 };
    const onion = { id: 'onion', name: 'Лук', price: 0 };
    const product = {
      ...tea,
      modifiers: { single: [onion], groups: [{ id: 'g', name: '', modifiers: [sauce] }] },
    };
    const text = (modifiers?: object) => shopCartUtilsService.getModifiers({ product, modifiers });
    // A count of 1 gets no suffix, while 3 gives "x3". The group's sauce precedes the single
    // onion.
    expect(text({ single: { onion: 3 }, groups: { g: { sauce: 1 } } })).toBe('Дополнительно: Соус, Лук x3.');
    expect([text({ single: { onion: 0 } }), text()]).toEqual(['', '']);
  });

  it('open their product, except for combos', async () => {
    const shopCartUtilsService = TestBed.inject(ShopCartUtilsService);
    await shopCartUtilsService.goToProduct({
      product: { ...tea, kit: { groups: [{ id: 'g', name: '', required: true, items: [] }] } },
    });
    expect(openShopProductViewModal).not.toHaveBeenCalled();
    await shopCartUtilsService.goToProduct({ product: tea });
    expect(openShopProductViewModal).toHaveBeenCalledWith({ product: tea, fromCart: true, cartAddSource: 3 });
  });

  // With an amount of 300 and one present at 100, the result is "200.00" and the sum of 310 is
  // ignored. Without an amount, 150 less one present stays the number 50.
  it.each([
    [{ product: { ...tea, amount: 300 }, sum: 310, presents: 1 }, '200.00'],
    [{ product: tea, amount: 300.5 }, '300.50'],
    [{ product: tea, sum: 150 }, 150],
    [{ product: tea, sum: 150, presents: 1 }, 50],
  ])("cost what the backend asks, or else the device's sum, without presents: %j", (row, price) => {
    expect(new ProductPricePipe().transform(row)).toBe(price);
  });

  // A raw quote would end the CSS string early, so it must come out as %22; parentheses may stay
  // inside the quotes.
  it.each([
    [{ image_url: 'a (1).png', images_url: ['b.png'] }, 'url("a%20(1).png")'],
    [{ images_url: ['b"; x', 'c'] }, 'url("b%22;%20x")'],
  ])('show the first picture that there is: %j', (product, style) => {
    expect(TestBed.runInInjectionContext(() => new ProductImagePipe()).transform(product)).toBe(style);
  });
});
