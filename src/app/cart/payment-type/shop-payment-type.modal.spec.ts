/*
 * Drives the payment sheet as a customer would, by tapping texts, with the real cart and settings
 * state and a stubbed backend and navigation. `open` fills shop settings, order type and cart
 * before it creates the sheet, since the sheet looks at them as it starts. Tests then read the
 * marked choice, the cart and the value that `closeModal` got.
 */
import { DestroyRef } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { PATIENCE } from '../../../testing/patience';
import { ApiService } from '../../core/api/api.service';
import { OrderType } from '../../core/codes/order-type';
import { MetricaService } from '../../core/metrica/metrica.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { RequestDelayToken } from '../../core/start/tokens';
import { CartStateService } from '../../state/cart/cart-state.service';
import { OrderTypeStateService } from '../../state/order-type/order-type-state.service';
import { ServerStateService } from '../../state/server-state/server-state.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';
import { FlexiblePaymentFlowStateService } from '../flexible-payment-flow/flexible-payment-flow-state.service';
import { ShopPaymentTypeModal } from './shop-payment-type.modal';

const saved = { id: 'saved', card_number: '220011******1234', card_type: 'MIR', is_recurrent: true };
/**
 * The id 77 matches the '77' that the stubbed bank page returns, which is how the new card can be
 * told from the saved one.
 */
const added = { ...saved, id: 'added', acquiring_card_id: 77, card_number: '411111******1111' };

describe('ShopPaymentTypeModal', () => {
  const api = {
    ready: async () => undefined,
    // Says yes whenever it is asked, but the sheet knows of it after `open` has fetched it, and
    // that happens with `isOneClick` alone.
    flexiblePaymentFlowSupported: async () => ({ success: true, result: true }),
    loadAcquiringCard: vi.fn(),
  };
  const navigation = { closeModal: vi.fn(), openAcquiringCardAddModal: vi.fn() };

  beforeEach(() => {
    api.loadAcquiringCard.mockReset().mockResolvedValue({ success: true, data: [saved] });
    navigation.closeModal.mockReset();
    // Adding a card changes what the next load returns, so the new card turns up when the sheet
    // reloads its list and not before.
    navigation.openAcquiringCardAddModal.mockReset().mockImplementation(async () => {
      api.loadAcquiringCard.mockResolvedValue({ success: true, data: [saved, added] });
      return '77';
    });
    TestBed.configureTestingModule({
      providers: [
        { provide: ApiService, useValue: api },
        { provide: MetricaService, useValue: { trackChangePaymentType: async () => undefined } },
        { provide: NavigationService, useValue: navigation },
        { provide: RequestDelayToken, useValue: 0 },
        { provide: ServerStateService, useValue: {} },
      ],
    });
  });

  async function open({
    acquiring_type = 'bank',
    isOneClick = false,
    isCardTaken = true,
    cardId = null as string | null,
  } = {}) {
    // The names stay complete even when cards are not taken: `payment_types` is what switches 200
    // off. They are kept under 10, the code that the one-click support is fetched for as well.
    const names = { 100: { name: 'Наличными' }, 200: { name: 'Онлайн' }, 300: { name: 'Курьеру' } };
    TestBed.inject(ShopSettingsStateService).setSettings({
      acquiring_type,
      payment_types: { 100: true, 200: isCardTaken, 300: true },
      order_and_payment_types_tree: { 10: { payment_types_data: names } },
      interval_settings: { interval_days: {} },
      is_delivery_enabled: true,
    });
    TestBed.inject(OrderTypeStateService).setType(new OrderType(OrderType.TYPE_DELIVERY));
    if (isOneClick) {
      await TestBed.inject(FlexiblePaymentFlowStateService).fetchFlexiblePaymentFlowSupported({
        orderTypeCode: 10,
        destroyRef: TestBed.inject(DestroyRef),
      });
    }
    const cartStateService = TestBed.inject(CartStateService);
    // Online payment is set before the sheet exists, because `ngOnInit` marks another card at once
    // when no card id is there.
    cartStateService.setPaymentType('200');
    cartStateService.setAcquiringCardId(cardId);
    const sheet = TestBed.createComponent(ShopPaymentTypeModal);
    const host = sheet.nativeElement as HTMLElement;
    // Choices are waited for, as the cards come from an asynchronous load.
    await vi.waitFor(() => expect(host.querySelector('[role=radio]')).not.toBeNull());
    const tap = async (text: string) => {
      // Takes the first button or label that contains the text, so part of a caption will do.
      // Labels are included for the saving checkbox, which a click on its label toggles. A text
      // that is not there makes the tap throw.
      [...host.querySelectorAll<HTMLElement>('button, label')]
        .find(({ textContent }) => textContent.includes(text))!
        .click();
      await sheet.whenStable();
    };
    const ways = () => [...host.querySelectorAll('[role=radio]')];
    const chosen = () =>
      ways()
        .filter(({ ariaChecked }) => ariaChecked === 'true')
        .map(({ textContent }) => textContent.trim());
    return { cart: cartStateService, chosen, tap, ways };
  }

  it('names saved cards first and cash last, and another card where none is chosen', async () => {
    const { chosen, ways } = await open();
    // In 220011******1234 the pipe parts 2200 from 11, as a digit follows; the last 1234 has none
    // after it and gets no space.
    expect(ways().map(({ textContent }) => textContent.trim())).toEqual([
      expect.stringContaining('2200 11******1234'),
      'Новая карта',
      'Курьеру',
      'Наличными',
    ]);
    expect(chosen()).toEqual(['Новая карта']);
  });

  it('offers no card where none is taken', async () => {
    const { ways } = await open({ isCardTaken: false });
    expect(ways().map(({ textContent }) => textContent.trim())).toEqual(['Курьеру', 'Наличными']);
  });

  it.each([
    ['', added],
    [
      ', also where the backend keeps the bank’s id of a card to itself',
      { ...added, acquiring_card_id: null },
    ],
  ])('saves a new card at the bank first, and then pays with it%s', async (_, card) => {
    // Replaces the default from `beforeEach`, so that the list holds this case's variant of the
    // card. With a null bank id, '77' matches nothing in it and the card has to be found in
    // another way.
    navigation.openAcquiringCardAddModal.mockImplementation(async () => {
      api.loadAcquiringCard.mockResolvedValue({ success: true, data: [saved, card] });
      return '77';
    });
    const { cart, chosen, tap } = await open({ cardId: 'saved' });
    await tap('Новая карта');
    await tap('Продолжить');
    // The first "Continue" ends with the new card chosen and the sheet still open. The second
    // finds a card id in the cart, has nothing left to save, and closes.
    expect(navigation.closeModal).not.toHaveBeenCalled();
    expect(chosen()).toEqual([expect.stringContaining('4111 11******1111')]);
    expect(cart.newCardPayment.isActive).toBe(false);
    await tap('Продолжить');
    expect(navigation.closeModal.mock.calls).toEqual([[true]]);
    expect(navigation.openAcquiringCardAddModal).toHaveBeenCalledTimes(1);
  });

  // The last column is what the sheet closes with: true when the cart has a card id or another
  // card is active. Cash alone gives false, but cash with the card 'saved' gives true, as choosing
  // cash does not drop the card.
  it.each([
    ['another card that is not to be saved', {}, ['Новая карта', 'Сохранить'], true],
    ['another card that this bank saves while it pays', { acquiring_type: 'sber' }, ['Новая карта'], true],
    ['cash', {}, ['Наличными'], false],
    ['cash, with a card for orders by one click', { isOneClick: true, cardId: 'saved' }, ['Наличными'], true],
  ])('pays without the bank’s page: %s', async (_, shop, taps, result) => {
    const { tap } = await open(shop);
    for (const text of [...taps, 'Продолжить']) await tap(text);
    expect(navigation.openAcquiringCardAddModal).not.toHaveBeenCalled();
    expect(navigation.closeModal).toHaveBeenCalledWith(result);
  });

  it('asks for a card also with cash where orders are made by one click', async () => {
    const { cart, tap } = await open({ isOneClick: true });
    await tap('Наличными');
    await tap('Продолжить');
    // No card was chosen, so "Continue" had one added first. The order is still paid in cash, 100,
    // and the card is merely kept with it.
    expect([cart.paymentType, cart.acquiringCardId]).toEqual(['100', 'added']);
  });

  it('does not pay with a card that the customer has removed', async () => {
    const { cart, chosen } = await open({ cardId: 'removed' });
    // The id goes once the list has loaded without it, which may be after the first choices are
    // drawn.
    await vi.waitFor(() => expect(chosen()).toEqual(['Новая карта']), PATIENCE);
    expect(cart.acquiringCardId).toBeNull();
  });
});
