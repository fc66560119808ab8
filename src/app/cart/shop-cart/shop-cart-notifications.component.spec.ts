/*
 * Feeds two calculated carts in a row to the notices through a signal bound to their input, and
 * looks at the page and at a toast service that only records its calls.
 */
import { inputBinding, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { CalcCartResponse } from '../../core/api/records/cart';
import { ToastControllerService } from '../../core/overlay/toast-controller.service';
import { ShopCartNotificationsComponent } from './shop-cart-notifications.component';

it('tells each error once, and leaves those of dishes and promo codes to their places', async () => {
  const showToast = vi.fn<(text: string) => Promise<void>>(async () => undefined);
  TestBed.configureTestingModule({
    providers: [{ provide: ToastControllerService, useValue: { showToast } }],
  });
  const closed = 'Кухня <b>закрыта</b>';
  const missing = 'В корзине есть недоступные товары для заказа';
  const calcedCart = signal<CalcCartResponse>({ errorMessages: ['Промокод не найден', missing, closed] });
  const notices = TestBed.createComponent(ShopCartNotificationsComponent, {
    bindings: [inputBinding('calcedCart', calcedCart)],
  });
  await notices.whenStable();
  // The tags are gone from the text, so the message was rendered as HTML. The one about
  // unavailable dishes is missing here but is told in the toast.
  expect((notices.nativeElement as HTMLElement).textContent.trim()).toBe('Кухня закрыта');
  calcedCart.set({ errorMessages: [missing, closed, 'Курьеры заняты'] });
  await notices.whenStable();
  // Of the second answer only the last message is new, so it stands alone.
  expect(showToast.mock.calls.map(([text]) => text)).toEqual([`${missing}\n${closed}`, 'Курьеры заняты']);
});
