/*
 * Tests the product card with the real cart, brand and settings state behind it, while network,
 * navigation, alerts, toasts and product lookup are doubles. A test opens a card with open(), taps
 * buttons by their label, and then reads the button's text, the cart lines or the calls that
 * reached the doubles. The doubles are shared by all tests, so their recorded calls are cleared
 * before each one.
 */
import { inputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { Modifier, ProductModel } from '../../core/api/records/product';
import { ApiService } from '../../core/api/api.service';
import { AuthService } from '../../core/auth/auth.service';
import { CartAddSource } from '../../core/codes/cart-add-source';
import { MetricaService } from '../../core/metrica/metrica.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { ToastControllerService } from '../../core/overlay/toast-controller.service';
import { LibraryFunctionService } from '../../state/library/library-function.service';
import { CartStore } from '../../state/cart-store/cart-store';
import { OrderCartStateService } from '../../state/order-cart/order-cart-state.service';
import { OrderService } from '../../state/order/order.service';
import { ServerStateService } from '../../state/server-state/server-state.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';
import { ShopProductViewModal } from './shop-product-view.modal';

const withExtra = (modifier: Modifier) => ({ single: [modifier], groups: [] });
/**
 * Can be ordered as it stands, since its one modifier is optional and adds 40 when taken. The
 * fields of more are spread last and so override the defaults.
 */
const size = (id: string, price: number, more: Partial<ProductModel> = {}): ProductModel => ({
  id,
  price,
  name: `Латте ${id}`,
  is_active: true,
  modifiers: withExtra({ id: 'syrup', name: 'Сироп', price: 40, minAmount: 0, maxAmount: 1 }),
  ...more,
});
/**
 * No size is marked as the default, and the price of the parent is 0. The tests expect the card to
 * open with 250 мл although it is listed second.
 */
const latte = {
  ...size('latte', 0),
  name: 'Латте',
  children: [size('450 мл', 340), size('250 мл', 250, { stock_count: '2' })],
};
/**
 * Required but free: it blocks the order until it is tapped, and leaves the price as it was.
 */
const cup = { id: 'cup', name: 'Стакан', price: 0, maxAmount: 1, required: true };

describe('ShopProductViewModal', () => {
  // A guest: the card fetches no suggestions for him, and prepareOrder stops him after it has
  // opened the menu.
  const auth = { isLogged: false };
  const navigation = { closeModal: vi.fn(), shopCategoryList: vi.fn() };
  // chooseBrand agrees but leaves the brand in CartStore alone, which the test about brands relies
  // on.
  const order = { chooseBrand: vi.fn(async () => true), setupOrderType: vi.fn(async () => true) };
  // allAnswered resolves at once, so a card without a product goes straight on to close itself.
  const alert = { error: vi.fn(async () => true), allAnswered: async () => undefined };
  const toasts = { showToast: vi.fn() };
  const library = { getProductFromProductId: vi.fn(), checkModifiers: () => false };

  beforeEach(() => {
    // Clears the recorded calls only; the answers passed to vi.fn() above stay in force.
    vi.clearAllMocks();
    TestBed.configureTestingModule({
      providers: [
        { provide: AlertService, useValue: alert },
        { provide: ApiService, useValue: {} },
        { provide: AuthService, useValue: auth },
        { provide: LibraryFunctionService, useValue: library },
        { provide: MetricaService, useValue: { openProductCard: vi.fn(), addCartItem: vi.fn() } },
        { provide: NavigationService, useValue: navigation },
        { provide: OrderService, useValue: order },
        { provide: ServerStateService, useValue: { set: vi.fn() } },
        { provide: ToastControllerService, useValue: toasts },
      ],
    });
  });

  // Inputs become bindings, so they are set before ngOnInit reads them. The required cartAddSource
  // has a default here, which a test may override.
  async function open(inputs: Record<string, unknown>) {
    const card = TestBed.createComponent(ShopProductViewModal, {
      bindings: Object.entries({ cartAddSource: CartAddSource.CATALOGUE_DEFAULT, ...inputs }).map(
        ([name, value]) => inputBinding(name, () => value),
      ),
    });
    // goToCart closes the sheet only while its host is connected, so a card left outside the
    // document would never call closeModal.
    document.body.append(card.nativeElement as HTMLElement);
    await card.whenStable();
    const host = card.nativeElement as HTMLElement;
    // Searches anew at each call, as buttons come and go with the state. An aria label takes
    // precedence over the text, and the first button containing the name wins.
    const button = (name: string) =>
      [...host.querySelectorAll('button')].find((one) => (one.ariaLabel ?? one.textContent).includes(name))!;
    return {
      host,
      add: () => button('В корзину за'),
      tap: async (...names: string[]) => {
        // The clicks follow each other without a wait, so a later tap arrives before the work
        // started by an earlier one has finished.
        for (const name of names) button(name).click();
        await card.whenStable();
      },
    };
  }

  // Cuts the cart down to id, count and sum per line, so that one comparison also proves that
  // there is no further line.
  const cart = () =>
    Object.values(TestBed.inject(OrderCartStateService).products).map(({ product, count, sum }) => [
      product.id,
      count,
      sum,
    ]);

  // The second tap on the cart button meets isBusy and is dropped, which leaves one line and one
  // closeModal.
  it('changes all with the size, and fills the cart as the button says, however often it is tapped', async () => {
    const { add, tap } = await open({ product: latte });
    expect(add().textContent).toContain('250');
    await tap('Сироп', 'Больше');
    // One syrup and a count of two: (250 + 40) × 2 = 580.
    expect(add().textContent).toContain('580');
    await tap('450 мл');
    // The other size starts over with no syrup and a count of one, so its bare price is shown.
    expect(add().textContent).toContain('340');
    await tap('В корзину за', 'В корзину за');
    expect(cart()).toEqual([['450 мл', 1, 340]]);
    expect(navigation.closeModal).toHaveBeenCalledOnce();
  });

  it('adds the size that was tapped a moment before, and opens with the usual one again', async () => {
    // A new size sets $choice back to null, and goToCart refuses while it is null. The choice for
    // 450 мл must therefore be known by the time the second tap is handled.
    await (await open({ product: latte })).tap('450 мл', 'В корзину за');
    expect(cart()).toEqual([['450 мл', 1, 340]]);
    // The choice belongs to the card and not to the product object, so a second card starts
    // afresh.
    expect((await open({ product: latte })).add().textContent).toContain('250');
  });

  it.each<[string, Partial<ProductModel>]>([
    ['withdrawn', { is_active: false }],
    ['given for a promo code', { is_promotional: true }],
  ])('sells nothing that is %s', async (_, product) => {
    const { add, tap } = await open({ product: size('Латте', 300, product) });
    expect(add().disabled).toBe(true);
    await tap('Больше');
    // Still the price of one: the tap on the plus did not raise the count to 600.
    expect(add().textContent).toContain('300');
  });

  it('shows no badge of a hidden product, wherever it is opened from', async () => {
    const badge = { badge_is_active: true, badge_image: 'new.png' };
    // Cards of earlier calls stay in the document, so the badges are counted within the host of
    // this card only.
    const countBadges = async (is_hidden: boolean) =>
      (await open({ product: size('Латте', 300, { ...badge, is_hidden }) })).host.querySelectorAll(
        'app-shop-badge',
      ).length;
    expect([await countBadges(false), await countBadges(true)]).toEqual([1, 0]);
  });

  it('shows what is still missing to who wants to go on without it', async () => {
    const scroll = (Element.prototype.scrollIntoView = vi.fn());
    const { tap } = await open({ product: size('Латте', 300, { modifiers: withExtra(cup) }) });
    await tap('В корзину за');
    // A mock's contexts hold the this of its calls, here the element that was scrolled into view:
    // the mark of the required modifier.
    expect(scroll.mock.contexts[0]).toHaveProperty('textContent', 'обязательно');
    expect(cart()).toEqual([]);
    await tap('Стакан', 'В корзину за');
    expect(cart()).toEqual([['Латте', 1, 300]]);
  });

  it('hands back no part of a combo that the kitchen could not make', async () => {
    const scroll = (Element.prototype.scrollIntoView = vi.fn());
    const { tap } = await open({
      product: size('Латте', 300, { modifiers: withExtra(cup) }),
      fromKit: true,
    });
    // With fromKit the button leads to closeModalForKit, which leaves the cart alone and passes
    // the modifiers to closeModal once they are complete.
    await tap('Подтвердить выбор');
    expect(scroll).toHaveBeenCalled();
    expect(navigation.closeModal).not.toHaveBeenCalled();
    await tap('Стакан', 'Подтвердить выбор');
    expect(navigation.closeModal).toHaveBeenCalledWith({ single: { cup: 1 }, groups: {} });
  });

  it('adds a combo with all that belongs to it', async () => {
    const first = { id: 'first', name: 'Первое', required: true, items: [{ id: 'soup' }] };
    const { tap } = await open({ product: size('Обед', 590, { kit: { groups: [first] } }) });
    // Nothing is tapped in the combo first: the only item of its required group is expected to be
    // chosen already.
    await tap('В корзину за');
    const { kit } = TestBed.inject(OrderCartStateService).products['Обед'];
    expect(kit).toEqual({ groups: { first: { id: 'soup', modifiers: {} } } });
  });

  it('counts from the smallest quantity to what is left, and says so', async () => {
    // Opens at 3, the first tap gives 4 for 400, and the second exceeds the stock and brings the
    // one toast.
    const { add, tap } = await open({ product: size('Сыр', 100, { quantity_min: 3, stock_count: '4' }) });
    await tap('Больше', 'Больше');
    expect(add().textContent).toContain('400');
    expect(toasts.showToast).toHaveBeenCalledOnce();
    // From 4 down to 3, and then to none, because no quantity between 0 and 3 may be ordered.
    // Adding again starts at 3, for 300.
    await tap('Меньше', 'Меньше');
    expect(add().disabled).toBe(true);
    await tap('Добавить');
    expect(add().textContent).toContain('300');
  });

  it('shows the menu to a guest who comes from a suggestion on the main page, and adds nothing yet', async () => {
    const { tap } = await open({ product: latte, fromMainRecommendation: true });
    // prepareOrder opens the menu and returns false for a guest, so goToCart ends before it
    // reaches the cart or closeModal.
    await tap('В корзину за');
    expect(navigation.shopCategoryList).toHaveBeenCalled();
    expect(cart()).toEqual([]);
    expect(navigation.closeModal).not.toHaveBeenCalled();
  });

  it('mixes no brands in one order', async () => {
    // Ties the showcase to the brand sweets, while the cart starts out with rolls.
    TestBed.inject(ShopSettingsStateService).setSettings({
      payment_types: {},
      interval_settings: { interval_days: {} },
      is_brands_enabled: true,
      showcases: [{ id: 'sweets-menu', client_organization_brand_id: 'sweets' }],
    });
    const cartStore = TestBed.inject(CartStore);
    void cartStore.setBrandId('rolls');
    const { tap } = await open({ product: size('Торт', 300), showCaseId: 'sweets-menu' });
    // The customer would rather go on with his order.
    await tap('В корзину за');
    // Brand sweets was asked for, but the cart still holds rolls, so prepareOrder returns false in
    // spite of the positive answer.
    expect([order.chooseBrand.mock.lastCall, cart()]).toEqual([['sweets'], []]);
    void cartStore.setBrandId('sweets');
    await tap('В корзину за');
    await vi.waitFor(() => expect(cart()).toEqual([['Торт', 1, 300]]));
  });

  it('looks up a product by its id, and says when there is none', async () => {
    library.getProductFromProductId.mockResolvedValueOnce(latte);
    expect((await open({ productId: 'latte' })).add().textContent).toContain('250');
    // No product and no failed request: the card raises its own alert and closes. The first card
    // stays open, hence a single closeModal.
    library.getProductFromProductId.mockResolvedValueOnce(undefined);
    await open({ productId: 'gone' });
    expect(alert.error).toHaveBeenCalledWith('Продукт не найден');
    expect(navigation.closeModal).toHaveBeenCalledOnce();
  });
});
