/*
 * Checks that the block of unavailable products empties itself with one tap, and that it offers no
 * button for a promotional product. The cart state is a stub that logs its calls, so the test sees
 * both what is removed and when the price is asked for.
 */
import { inputBinding, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { CartRow } from '../../core/api/records/cart';
import { CatalogUtilsService } from '../../state/products/catalog-utils.service';
import { ShopCartStateService } from '../../state/shop-cart/shop-cart-state.service';
import { ShopCartUtilsService } from '../../state/shop-cart/shop-cart-utils.service';
import { ShopCartInactiveProductsComponent } from './shop-cart-inactive-products.component';

/**
 * The given fields come last and override the defaults, but sum is still reckoned from 100: a
 * count of 2.5 gives 250.
 */
const row = (id: string, product: Partial<CartRow['product']>, count = 1): CartRow => ({
  product: { id, name: id, price: 100, ...product },
  feature: { feature_id: 'usual', is_default: true, price_diff: 0 },
  count,
  sum: 100 * count,
});

it('takes all of it out of the cart with one tap and one price', async () => {
  // Both stubs write to this one list, so the order between removals and recalculation is checked
  // too.
  const steps: unknown[] = [];
  TestBed.configureTestingModule({
    providers: [
      {
        provide: ShopCartStateService,
        useValue: {
          remove: ({ product, count }: CartRow) => steps.push([product.id, count]),
          remoteCalcCart: (isCartView: boolean) => steps.push(isCartView),
        },
      },
      { provide: CatalogUtilsService, useValue: {} },
      { provide: ShopCartUtilsService, useValue: { getModifiers: () => '' } },
    ],
  });
  const gift = row('donut', { is_promotional: true, error_message: 'Подарок закончился' });
  const items = signal([row('cheese', { quantity_increment: 0.5 }, 2.5), row('soup', {}, 4)]);
  const block = TestBed.createComponent(ShopCartInactiveProductsComponent, {
    bindings: [inputBinding('inactiveProducts', items)],
  });
  await block.whenStable();
  const host = block.nativeElement as HTMLElement;
  host.querySelector('button')!.click();
  // Each row goes with its full count, fractions included, and the single true at the end is the
  // one recalculation. The splice also empties the log.
  expect(steps.splice(0)).toEqual([['cheese', 2.5], ['soup', 4], true]);

  items.set([gift]);
  await block.whenStable();
  expect(host.textContent).toContain('Подарок закончился');
  // It belongs to a promo code, which may bring a discount, too.
  expect(host.querySelector('button')).toBeNull();
});
