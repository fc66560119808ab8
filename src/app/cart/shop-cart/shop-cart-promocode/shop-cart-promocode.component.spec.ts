/*
 * Checks in a table which state an answer gives a promo code, then plays a customer who types one,
 * enters it and changes it. The request for a new price is replaced by a mock that only counts, so
 * the test decides when an answer arrives by setting the calculated cart itself.
 */
import { TestBed } from '@angular/core/testing';
import { type CalcCartResponse, readCalcCart } from '../../../core/api/records/cart';
import { CartStateService } from '../../../state/cart/cart-state.service';
import { ShopCartStateService } from '../../../state/shop-cart/shop-cart-state.service';
import { promocodeState } from './promocode-state';
import { ShopCartPromocodeComponent } from './shop-cart-promocode.component';

const used = 'Вы уже использовали этот промокод';

// The rows pin down which sign wins: an error about the promo code beats a discount of 10 and any
// warning, while an error about the kitchen does not count. A gift is enough without a discount,
// but not when the warnings are null.
it.each<[CalcCartResponse, ReturnType<typeof promocodeState>]>([
  [{ discountQuorvane: 10, warningMessages: [], errorMessages: ['Кухня закрыта'] }, 'valid'],
  [{ discountQuorvane: 10, warningMessages: [], errorMessages: [used] }, 'invalid'],
  [{ discountQuorvane: 0, warningMessages: [], errorMessages: [] }, 'invalid'],
  [
    readCalcCart({
      items: [{ product: { id: 'donut', is_promotional: true }, amount: 0 }],
      warningMessages: null,
    }),
    undefined,
  ],
  [
    readCalcCart({ items: [{ product: { id: 'donut', is_promotional: true } }], warningMessages: [] }),
    'valid',
  ],
  [{ discountQuorvane: 0, warningMessages: ['Добавьте ещё на 100 ₽'] }, 'invalidByTerms'],
  [{ warningMessages: ['Доставим после 18:00'], errorMessages: ['ПРОМОКОД НЕ НАЙДЕН'] }, 'invalid'],
])('makes of the answer %j a promo code that is %s', (answer, state) => {
  expect(promocodeState(answer)).toBe(state);
});

it('waits for the answer to this promo code, and takes it back with the first letter that changes', async () => {
  const remoteCalcCart = vi.fn();
  TestBed.configureTestingModule({
    providers: [{ provide: ShopCartStateService, useValue: { remoteCalcCart } }],
  });
  const cartStateService = TestBed.inject(CartStateService);
  // Taken for the new code, this older answer would read as invalid, so the test would notice if
  // the field did not wait.
  cartStateService.setCalcedCart({ discountQuorvane: 0, warningMessages: [] });
  const block = TestBed.createComponent(ShopCartPromocodeComponent);
  const host = block.nativeElement as HTMLElement;
  const field = () => host.querySelector('input')!;
  const words = async () => {
    await block.whenStable();
    return [
      host.querySelector('#promocode-state')!.textContent.trim(),
      host.querySelectorAll('button').length,
    ];
  };
  const type = (text: string) => {
    field().value = text;
    field().dispatchEvent(new Event('input'));
  };
  const enter = () => field().dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter' }));

  // Blanks are trimmed to nothing, so no price is asked for.
  type('  ');
  enter();
  expect(remoteCalcCart).not.toHaveBeenCalled();
  type(' ВКУСНО ');
  enter();
  // The second Enter finds the trimmed code already set and asks for nothing, hence one call.
  enter();
  expect([cartStateService.promocode, remoteCalcCart.mock.calls.length]).toEqual(['ВКУСНО', 1]);
  expect(await words()).toEqual(['Проверяем промокод', 0]);
  cartStateService.setCalcedCart({ discountQuorvane: 39, warningMessages: [] });
  expect(await words()).toEqual(['Применен', 1]);
  // Without a price nothing is being checked any more.
  cartStateService.setCalcedCart({});
  expect(await words()).toEqual(['', 1]);

  // The first changed letter takes the code back and asks for a price; the second finds no code
  // applied, so the count goes from 1 to 2 and not to 3. What was typed stays in the field.
  type('ВКУСН');
  type('ВКУС');
  expect([cartStateService.promocode, remoteCalcCart.mock.calls.length]).toEqual(['', 2]);
  expect([...(await words()), field().value]).toEqual(['', 1, 'ВКУС']);
});
