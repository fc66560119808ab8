/*
 * Drives the bonus field as a customer would, by typing and pressing, and plays the backend by
 * setting a new calculated cart. The cart state is the real service, and only the recalculation is
 * a stub, whose calls are counted. The tests follow a sum that is accepted, one that is too high
 * and one that can't be edited.
 */
import { TestBed } from '@angular/core/testing';
import { CartStateService } from '../../../state/cart/cart-state.service';
import { ShopCartStateService } from '../../../state/shop-cart/shop-cart-state.service';
import { ShopSettingsStateService } from '../../../state/shop-settings/shop-settings-state.service';
import { ShopCartBonusesComponent } from './shop-cart-bonuses.component';

describe('ShopCartBonusesComponent', () => {
  const remoteCalcCart = vi.fn();

  // Starts with 240 bonuses allowed and none written off. The flag decides whether the customer
  // may edit the sum.
  async function open(allow_change_write_off_bonus_amount = true) {
    remoteCalcCart.mockReset();
    TestBed.configureTestingModule({
      providers: [{ provide: ShopCartStateService, useValue: { remoteCalcCart } }],
    });
    const settings = { payment_types: {}, interval_settings: { interval_days: {} } };
    TestBed.inject(ShopSettingsStateService).setSettings({
      ...settings,
      allow_change_write_off_bonus_amount,
    });
    const cartStateService = TestBed.inject(CartStateService);
    cartStateService.setCalcedCart({ maxWriteOffBonus: 240, writeOffBonus: 0 });
    const block = TestBed.createComponent(ShopCartBonusesComponent);
    const host = block.nativeElement as HTMLElement;
    await block.whenStable();
    const field = host.querySelector('input')!;
    return {
      state: cartStateService,
      field,
      type: async (text: string) => {
        field.value = text;
        field.dispatchEvent(new Event('input'));
        await block.whenStable();
      },
      press: async () => {
        host.querySelector('button')!.click();
        await block.whenStable();
      },
      // The component listens for a new calculated cart, so this is enough to make it drop or keep
      // the typed text.
      answer: async (writeOffBonus: number) => {
        cartStateService.setCalcedCart({ maxWriteOffBonus: 240, writeOffBonus });
        await block.whenStable();
      },
      text: () => host.querySelector('#bonuses-state')!.textContent.replace(/\s+/g, ' ').trim(),
      button: () => host.querySelector('button')?.className,
    };
  }

  it('writes off what the order allows, shows what the backend makes of it, and takes it back', async () => {
    const { state, field, type, press, answer, text, button } = await open();
    // A text may be pasted.
    await type('2 40 ₽');
    expect(field.value).toBe('240');
    await press();
    // 240 is not above the limit of 240, so it is accepted, with one request.
    expect([state.writeOffBonus, remoteCalcCart.mock.calls.length]).toEqual([240, 1]);
    await answer(200);
    // The backend took 200 of the 240, and its number replaces the typed one.
    expect([field.value, text(), button()]).toEqual([
      '200',
      'Оплата бонусами: 200 Доступно к списанию: 240',
      'icon-button',
    ]);

    await type('20');
    await type('2');
    // The first edit takes the write-off back with a second request. By the next one nothing is
    // applied any more, so there is no third.
    expect([state.writeOffBonus, remoteCalcCart.mock.calls.length, field.value]).toEqual([0, 2, '2']);
    await answer(0);
    // With nothing written off, an answer leaves the typed text alone.
    expect([field.value, button()]).toEqual(['2', 'field-button']);
  });

  it('says when it is too much, and asks for no price', async () => {
    const { field, type, press, text } = await open();
    // One above the limit. Typing alone raises no complaint; the press does.
    await type('241');
    await press();
    expect([text(), field.getAttribute('aria-invalid')]).toEqual([
      'Измените сумму Доступно к списанию: 240',
      'true',
    ]);
    // After the refusal the button clears the field instead of applying it.
    await press();
    expect([field.value, text()]).toEqual(['', 'Доступно к списанию: 240']);
    expect(remoteCalcCart).not.toHaveBeenCalled();
  });

  it('only shows the sum where the backend writes off as much as it can', async () => {
    const { field, answer, button } = await open(false);
    expect(field.value).toBe('0');
    await answer(240);
    // The undefined class means that there is no button at all.
    expect([field.value, field.readOnly, button()]).toEqual(['240', true, undefined]);
  });
});
