/*
 * Taps through the short list to check which way each product takes. Cart, order, navigation and
 * popover are mocks, while the catalogue service is real except for the two methods that would
 * show something to the guest. That way its own rules decide about sizes and stock.
 */
import { inputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { ProductModel } from '../../core/api/records/product';
import { NavigationService } from '../../core/navigation/navigation.service';
import { TablePopoverService } from '../../order-options/table/table-popover.service';
import { OrderService } from '../../state/order/order.service';
import { CatalogUtilsService } from '../../state/products/catalog-utils.service';
import { ShopCartStateService } from '../../state/shop-cart/shop-cart-state.service';
import { QuennivarDeskProductListComponent } from './quennivar-desk-product-list.component';

it('orders a round with one tap for each drink, asks for the size, stops at the stock and names what is sold out', async () => {
  // One product for each way: a beer with a single one in stock, a latte whose child makes a size
  // to choose, and a soup with none left.
  const products: ProductModel[] = [
    { id: 'beer', name: 'Пиво', stock_count: '1' },
    { id: 'latte', name: 'Латте', children: [{ id: 'latte-350' }] },
    { id: 'soup', name: 'Борщ', stock_count: '0' },
  ];
  const countProduct = vi.fn(() => 0);
  const cart = { countProduct, handleAddItem: vi.fn(), remoteCalcCart: vi.fn() };
  TestBed.configureTestingModule({
    providers: [
      { provide: NavigationService, useValue: {} },
      { provide: OrderService, useValue: { prepareCartData: vi.fn() } },
      { provide: ShopCartStateService, useValue: cart },
      { provide: TablePopoverService, useValue: { show: vi.fn() } },
    ],
  });
  const asked = { openProductModal: vi.fn(), showStockCountError: vi.fn() };
  // Replaces the methods on the injected instance, which the list will share, so it must come
  // after the module is configured and before the first tap.
  Object.assign(TestBed.inject(CatalogUtilsService), asked);
  const list = TestBed.createComponent(QuennivarDeskProductListComponent, {
    bindings: [inputBinding('productList', () => products.map((product) => ({ product, name: '' })))],
  });
  await list.whenStable();
  const [beer, latte, soup] = (list.nativeElement as HTMLElement).querySelectorAll('button');
  expect([beer, soup].map(({ textContent }) => textContent.includes('Товар недоступен'))).toEqual([
    false,
    true,
  ]);
  // The list ignores a tap while another is being handled, so each one is given time to finish
  // before the next.
  beer.click();
  await list.whenStable();
  // From here the cart claims to hold the one beer in stock, so the second tap must end in the
  // stock error.
  countProduct.mockReturnValue(1);
  beer.click();
  await list.whenStable();
  latte.click();
  await list.whenStable();
  // Just the first tap on the beer reaches the cart; the second stops at the stock and the latte
  // goes to its modal.
  expect(cart.handleAddItem.mock.calls).toEqual([[{ product: products[0] }]]);
  expect(asked.showStockCountError).toHaveBeenCalledOnce();
  expect(asked.openProductModal).toHaveBeenCalledOnce();
});
