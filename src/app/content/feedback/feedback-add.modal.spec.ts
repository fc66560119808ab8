/*
 * Opens the real form over a stubbed backend, clicks through it and checks what is sent and what
 * the customer is told. `open` prepares the injector, the settings and the component in that
 * order, so a test has to set its special backend answers before calling it. The stubs are shared
 * by the tests and are reset before each one, after which empty lists and a successful sending are
 * the default. Much of the form's work goes on after a click, hence the repeated waiting for an
 * effect.
 */
import { inputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { defaultShopSettings } from '../../../../demo-backend/organizations/shop.ts';
import { ApiService } from '../../core/api/api.service';
import { AuthService } from '../../core/auth/auth.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { AppSettingsStateService } from '../../state/app-settings/app-settings-state.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';
import { FeedbackAddModal } from './feedback-add.modal';

describe('the feedback form', () => {
  const api = {
    getBrandRatingList: vi.fn(),
    purchaseList: vi.fn(),
    sendBrandRating: vi.fn(),
    sendFeedbackToStore: vi.fn(),
  };
  const alert = { alert: vi.fn(), confirm: vi.fn(), error: vi.fn() };

  // `shopSettings` override single defaults of the shop. `orderFromPurchase` is bound as the
  // component's input, so it is there when the form starts loading purchases.
  async function open(shopSettings = {}, orderFromPurchase?: string) {
    TestBed.configureTestingModule({
      providers: [
        { provide: AlertService, useValue: alert },
        { provide: ApiService, useValue: api },
        { provide: NavigationService, useValue: {} },
      ],
    });
    await TestBed.inject(AuthService).login();
    // Has to precede the creation of the form, which takes `is_feedback_text_enable` over while it
    // is being built.
    void TestBed.inject(AppSettingsStateService).setData({
      google_play_id: 'demo.app',
      is_feedback_text_enable: true,
    });
    TestBed.inject(ShopSettingsStateService).setSettings({ ...defaultShopSettings, ...shopSettings });
    const form = TestBed.createComponent(FeedbackAddModal, {
      bindings: [inputBinding('orderFromPurchase', () => orderFromPurchase)],
    });
    await form.whenStable();
    return form.nativeElement as HTMLElement;
  }

  beforeEach(() => {
    // Also removes the answers that a test has set, so the defaults have to be given again below.
    vi.resetAllMocks();
    api.getBrandRatingList.mockResolvedValue({ rating_list: [] });
    api.purchaseList.mockResolvedValue({ list: [] });
    api.sendBrandRating.mockResolvedValue({});
  });

  // The tabs are compared by their outside marks: a visit is "point", a takeaway "pickup". A shop
  // with nothing but its café shows no tabs, as there is nothing to choose.
  it.each([
    ['order types', {}, ['point', 'pickup', 'delivery']],
    ['café only', { is_delivery_enabled: false, is_take_away_enabled: false }, []],
    [
      'delivery groups',
      {
        is_individual_delivery_payment: true,
        delivery_payment_groups: [{ takeaway: true }, { delivery: true }],
      },
      ['point', 'delivery', 'pickup'],
    ],
  ])('offers what the shop has: %s', async (_, shopSettings, tabs) => {
    const form = await open(shopSettings);
    const buttons = [...form.querySelectorAll('.segments > button')];
    expect(buttons.map((button) => button.getAttribute('data-action'))).toEqual(tabs);
  });

  it('offers nothing where the organisation wants no feedback', async () => {
    const form = await open({ is_feedback_disabled: true });
    expect(form.textContent).toContain('Возможность оставлять отзывы недоступна');
    expect(form.querySelector('#feedback-send-message')).toBeNull();
  });

  it('stays about what the customer has chosen, also when his purchases come late', async () => {
    let answer = (_: object) => undefined as void;
    // The promise hands its `resolve` to `answer` at once, so the test decides when the purchases
    // arrive.
    api.purchaseList.mockReturnValue(new Promise((resolve) => (answer = resolve)));
    const form = await open({}, 'pizza');
    form.querySelector<HTMLElement>('[data-action=pickup]')!.click();
    // The purchase is a delivery, and the very one that the form was opened with. The button for
    // choosing a takeaway order must appear all the same, since the customer has tapped that tab
    // before.
    answer({ list: [{ id: 'pizza', order_type: 'delivery', physical_sale_point_id: 'cafe' }] });
    await vi.waitFor(() => expect(form.querySelector('#feedback-choose-takeaway-order')).not.toBeNull());
  });

  it('names the last café also for a delivery that is not among the purchases', async () => {
    // Without an `order_type` this purchase is no delivery, so the delivery tab has no order. The
    // café then comes from the last purchase.
    api.purchaseList.mockResolvedValue({ list: [{ id: 'latte', physical_sale_point_id: 'cafe' }] });
    const form = await open();
    await vi.waitFor(() => expect(form.querySelector('.skeleton')).toBeNull());
    form.querySelector<HTMLElement>('[data-action=delivery]')!.click();
    form.querySelector<HTMLElement>('#feedback-send-message')!.click();
    const feedback = expect.objectContaining({ type: 'delivery', salePointId: 'cafe' }) as object;
    await vi.waitFor(() => expect(api.sendBrandRating.mock.calls).toEqual([[feedback]]));
  });

  it.each([
    [3, 0],
    [4, 1],
  ])(
    'sends a visit without purchases, and after %i stars asks %i times for the store',
    async (rating, asked) => {
      const form = await open();
      // The radios count from 0: four stars are the one at index 3.
      form.querySelectorAll<HTMLElement>('[role=radio]')[rating - 1].click();
      const send = form.querySelector<HTMLElement>('#feedback-send-message')!;
      send.click();
      // Meets the sending that the first click has begun, and must not lead to a second call.
      send.click();
      await vi.waitFor(() => expect(alert.alert).toHaveBeenCalled());
      // With no purchases there is neither a café nor an order to name, and both are sent as null.
      expect(api.sendBrandRating.mock.calls).toEqual([
        [{ salePointId: null, orderId: null, rating, message: '', type: 'restaurant', images: [] }],
      ]);
      await vi.waitFor(() => expect(alert.confirm).toHaveBeenCalledTimes(asked));
    },
  );

  it('looks once for a feedback without an answer, and is sent again by the next tap if it is not there', async () => {
    const noConnection = { error_description: 'Нет связи', url: 'https://cafe' };
    api.sendBrandRating.mockRejectedValue(noConnection);
    const ratings = [{ date: '2027-01-01 10:01:00', rating: 5, message: 'Вкусно' }];
    // The stub returns this same array each time, so an entry pushed into it later is found by the
    // next look.
    api.getBrandRatingList.mockResolvedValue({ rating_list: ratings });
    const form = await open();
    const words = form.querySelector('textarea')!;
    words.value = 'Вкусно';
    // Setting `value` from a script fires no event, so the form would not learn of the words
    // without this.
    words.dispatchEvent(new Event('input'));
    const send = form.querySelector<HTMLElement>('#feedback-send-message')!;
    send.click();
    // The one that is there is of another day.
    await vi.waitFor(() => expect(alert.error).toHaveBeenCalledWith(noConnection));
    // The button has to be free again before the second tap, which would otherwise be ignored.
    await vi.waitFor(() => expect(send.ariaBusy).toBe('false'));
    expect([words.value, alert.alert.mock.calls]).toEqual(['Вкусно', []]);

    // Same words and the same five stars, which the form has by default, but dated now. Sending
    // still fails, yet this entry proves that the feedback has arrived.
    ratings.push({ ...ratings[0], date: new Date().toISOString() });
    send.click();
    await vi.waitFor(() => expect(alert.alert).toHaveBeenCalled());
    // One call for each tap: finding the entry takes the place of sending once more.
    expect(api.sendBrandRating).toHaveBeenCalledTimes(2);
  });

  it('holds still while it is sent, and is not sent again while it closes', async () => {
    const form = await open();
    const sheet = document.createElement('ion-modal');
    // A closing that does not end keeps the form in the moment between being sent and being gone.
    sheet.dismiss = vi.fn<typeof sheet.dismiss>(() => new Promise(() => undefined));
    sheet.append(form);
    const send = form.querySelector<HTMLElement>('#feedback-send-message')!;
    send.click();
    await vi.waitFor(() => expect(sheet.dismiss).toHaveBeenCalledWith('success'));
    const parts = form.querySelectorAll<HTMLElement>('.segments, .words');
    // Both the tabs and the words are locked, so what is shown cannot drift from what was sent.
    expect([...parts].map(({ inert }) => inert)).toEqual([true, true]);
    send.click();
    // Lets the promises that are already due run first, so that a second sending would have had
    // time to show.
    await new Promise((later) => setTimeout(later));
    expect(api.sendBrandRating).toHaveBeenCalledOnce();
  });
});
