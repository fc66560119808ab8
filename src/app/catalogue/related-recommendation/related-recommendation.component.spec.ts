import { TestBed } from '@angular/core/testing';
import { ApiService } from '../../core/api/api.service';
import { AuthService } from '../../core/auth/auth.service';
import { MetricaService } from '../../core/metrica/metrica.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { OrderCartStateService } from '../../state/order-cart/order-cart-state.service';
import { CatalogUtilsService } from '../../state/products/catalog-utils.service';
import { ProductInfoStateService } from '../../state/products/product-info-state.service';
import { ServerStateService } from '../../state/server-state/server-state.service';
import { ShopCartStateService } from '../../state/shop-cart/shop-cart-state.service';
import { RelatedRecommendationComponent } from './related-recommendation.component';

/**
 * A suggestion carries its own small product, enough to draw a button before the full product is
 * loaded.
 */
const suggest = (id: string) => ({ name: id, product: { id, name: id, price: 180 } });

it('adds a suggested product once, whatever lists name it, and says when it is gone', async () => {
  const error = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      { provide: AlertService, useValue: { error } },
      { provide: ApiService, useValue: {} },
      { provide: AuthService, useValue: {} },
      { provide: MetricaService, useValue: { addCartItem: vi.fn() } },
      { provide: NavigationService, useValue: {} },
      { provide: ServerStateService, useValue: {} },
    ],
  });
  const bread = { name: 'Хлеб', product: { id: 'bread', name: 'Хлеб', price: 180, is_active: true } };
  // The same product comes back twice, as if two lists named it, and `gone` doesn't come back at
  // all.
  const loadProducts = vi.fn(async () => [bread, bread]);
  Object.assign(TestBed.inject(ShopCartStateService), { loadProducts });
  Object.assign(TestBed.inject(CatalogUtilsService), { checkProduct: async () => true });
  TestBed.inject(ProductInfoStateService).updateState('recommendations', {
    title: 'С этим берут',
    products: ['bread', 'gone', 'bread'].map(suggest),
  });

  const suggestions = TestBed.createComponent(RelatedRecommendationComponent);
  await suggestions.whenStable();
  const buttons = () =>
    (suggestions.nativeElement as HTMLElement).querySelectorAll<HTMLElement>('.add-button');
  // Three suggestions with two different ids give two buttons: the second `bread` is dropped.
  expect(buttons()).toHaveLength(2);
  // Drawing the suggestions must not load products; that waits for a tap.
  expect(loadProducts).not.toHaveBeenCalled();
  const [addBread, addGone] = buttons();
  addBread.click();
  addGone.click();
  // The tap on `gone` finds no product of that id in the answer, and the customer is told so.
  await vi.waitFor(() => expect(error).toHaveBeenCalledWith('Продукт не найден'));
  await suggestions.whenStable();
  const { products } = TestBed.inject(OrderCartStateService);
  // One piece for 180, not two for 360, although the answer held the bread twice.
  expect(Object.values(products).map(({ count, sum }) => [count, sum])).toEqual([[1, 180]]);
});
