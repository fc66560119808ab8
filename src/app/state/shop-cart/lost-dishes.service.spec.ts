/*
 * Compares a cart before and after a change and checks which losses are told in a toast, depending
 * on the page and on whether they are explained elsewhere. It then offers dishes again and checks
 * when the service stops listing one as withdrawn.
 */
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import type { CartLine } from '../../core/api/records/cart';
import { ToastControllerService } from '../../core/overlay/toast-controller.service';
import { LostDishesService } from './lost-dishes.service';

const line = (product: Partial<CartLine['product']>) => ({ product }) as CartLine;
const before = {
  ramen: line({ id: 'ramen', name: 'Рамен' }),
  bread: line({ id: 'bread', name: 'Багет' }),
  tea: line({ id: 'tea', name: 'Чай' }),
};
/**
 * The bread stays in the cart but turns inactive, while the ramen vanishes from it. So the ramen
 * is reported as gone from the menu, and the bread with this message.
 */
const refusal = { active: false, error_message: 'Недоступен для заказа в этом кафе' };

it.each([
  ['/shop/product-list/soups', true, ['Больше нет в меню: Рамен', `Багет: ${refusal.error_message}`]],
  // The page lists what it has left, and the backend says that something is gone.
  ['/shop/cart?from=menu', true, []],
  ['/shop/cart', false, ['Больше нет в меню: Рамен']],
])('says at %s what cannot be had, once', (url, isExplained, texts) => {
  const showToast = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      { provide: Router, useValue: { url } },
      { provide: ToastControllerService, useValue: { showToast } },
    ],
  });
  const lostDishesService = TestBed.inject(LostDishesService);
  const after = { bread: line({ ...before.bread.product, ...refusal }), tea: before.tea };
  lostDishesService.compare(before, after, isExplained);
  // Nothing differs this time, so a second toast would mean that old losses are told again.
  lostDishesService.compare(after, after, isExplained);
  // Both losses share one toast, a line for each; an empty list means no toast at all.
  expect(showToast.mock.calls.map(([text]) => text as string)).toEqual(
    texts.length ? [texts.join('\n')] : [],
  );
  // Somebody searches for tea, and the page below still has the ramen.
  lostDishesService.welcomeBack([{ name: 'Чай', product: before.tea.product }]);
  expect([...lostDishesService.$withdrawn()]).toEqual(['ramen']);
  const size = { id: 'soups', children: [before.ramen.product] };
  // The ramen comes back as a child of another product, so the search has to look below the top
  // level.
  lostDishesService.welcomeBack([{ name: 'Супы', product: size }]);
  expect([...lostDishesService.$withdrawn()]).toEqual([]);
});
