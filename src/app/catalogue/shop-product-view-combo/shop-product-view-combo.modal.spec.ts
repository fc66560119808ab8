/*
 * Runs the combo sheet against the real cart state, with the services around it, such as the API
 * and navigation, replaced by stubs. That way the price on the button, the sum in the cart and the
 * kit reopened from it come from the same code the shop uses. Tests choose products through a
 * mocked group sheet, then compare the button, the text and the cart line.
 */
import { inputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { ProductModel } from '../../core/api/records/product';
import { ApiService } from '../../core/api/api.service';
import { AuthService } from '../../core/auth/auth.service';
import { CartAddSource } from '../../core/codes/cart-add-source';
import { MetricaService } from '../../core/metrica/metrica.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { toKitSelection } from '../../state/modifiers/kit-selection';
import { OrderCartStateService } from '../../state/order-cart/order-cart-state.service';
import { OrderService } from '../../state/order/order.service';
import { ServerStateService } from '../../state/server-state/server-state.service';
import { ShopCartStateService } from '../../state/shop-cart/shop-cart-state.service';
import { ShopProductViewComboModal } from './shop-product-view-combo.modal';

const soup: ProductModel = { id: 'soup', name: 'Борщ', price: 330 };
const tea: ProductModel = { id: 'tea', name: 'Чай', price: 150 };
const latte: ProductModel = {
  id: 'latte',
  name: 'Латте',
  price: 290,
  modifiers: {
    single: [{ id: 'syrup', name: 'Сироп', price: 49.9 }],
    groups: [{ id: 'milk', name: 'Молоко', modifiers: [{ id: 'oat', name: 'Овсяное', price: 30.05 }] }],
  },
};
/**
 * Adds 2 × 49.9 + 1 × 30.05 = 129.85 to the price of a combo.
 */
const withSyrup: ProductModel = {
  ...latte,
  comboModifiers: { single: { syrup: 2 }, groups: { milk: { oat: 1 } } },
};
/**
 * The combo has its own price of 590; the prices of the dishes inside are not added to it.
 */
const lunch: ProductModel = {
  id: 'lunch',
  name: 'Обед',
  price: 590,
  kit: {
    groups: [
      { id: 'first', name: 'Первое', required: true, items: [soup] },
      { id: 'drink', name: 'Напиток', required: false, items: [latte, tea] },
    ],
  },
};

describe('ShopProductViewComboModal', () => {
  const navigation = { closeModal: vi.fn(), openShopProductViewComboItemModal: vi.fn() };

  beforeEach(() => {
    vi.clearAllMocks();
    TestBed.configureTestingModule({
      providers: [
        { provide: ApiService, useValue: {} },
        { provide: AuthService, useValue: { isLogged: false } },
        { provide: MetricaService, useValue: { removeCartItem: vi.fn() } },
        { provide: NavigationService, useValue: navigation },
        { provide: OrderService, useValue: {} },
        { provide: ServerStateService, useValue: {} },
      ],
    });
  });

  async function open(product = lunch) {
    const sheet = TestBed.createComponent(ShopProductViewComboModal, {
      bindings: [
        inputBinding('product', () => product),
        inputBinding('cartAddSource', () => CartAddSource.CATALOGUE_DEFAULT),
      ],
    });
    await sheet.whenStable();
    const host = sheet.nativeElement as HTMLElement;
    // Found anew on each call, by the aria-label or else by the text, since the name of a group's
    // button changes with the choice.
    const button = (name: string) =>
      [...host.querySelectorAll('button')].find((one) => (one.ariaLabel ?? one.textContent).includes(name))!;
    return {
      host,
      add: () => button('Добавить в корзину'),
      tap: async (name: string) => {
        button(name).click();
        await sheet.whenStable();
      },
      choose: async (name: string, answer: unknown) => {
        // Queued before the click, because the click asks for the answer right away.
        navigation.openShopProductViewComboItemModal.mockResolvedValueOnce(answer);
        button(name).click();
        await sheet.whenStable();
      },
    };
  }

  // Undefined as long as the combo is not in the cart.
  const line = () => TestBed.inject(OrderCartStateService).products['lunch'];

  it('adds a whole combo for the price on the button, with every modifier to the kopeck', async () => {
    const { host, add, choose, tap } = await open();
    expect(host.textContent).not.toContain('Товар недоступен');
    expect(add().textContent).toContain('590');
    await choose('Напиток', withSyrup);
    expect(host.textContent).toContain('Выбрано 1 из 2');
    expect(host.textContent).toContain('Напиток');
    // The mock records the element it was called on, which tells where the customer was taken.
    const scroll = (Element.prototype.scrollIntoView = vi.fn());
    await tap('Добавить в корзину');
    expect(scroll.mock.contexts[0]).toHaveProperty('textContent', 'выберите');
    // An incomplete combo only points at what is missing, and nothing reaches the cart.
    expect(line()).toBeUndefined();
    await choose('Первое', soup);
    // 590 + 99.8 + 30.05 = 719.85. The same number has to be the sum of the cart line below.
    expect(add().textContent).toContain('719,85');
    await tap('Добавить в корзину');
    expect(line()).toMatchObject({
      count: 1,
      sum: 719.85,
      kit: toKitSelection({ first: soup, drink: withSyrup }),
    });
    expect(navigation.closeModal).toHaveBeenCalledOnce();
  });

  it('shows a withdrawn combo, and lets nobody put it together or order it', async () => {
    const withdrawn = { ...lunch, is_active: false };
    const { host, tap } = await open(withdrawn);
    expect(host.textContent).toContain('Товар недоступен');
    await tap('Первое');
    // The tap on a group is ignored, so the sheet of its products is not even asked for.
    expect(navigation.openShopProductViewComboItemModal).not.toHaveBeenCalled();
    const kit = toKitSelection({ first: soup, drink: tea });
    // The saved kit is complete, so the disabled button further down cannot be explained by a
    // missing choice.
    TestBed.inject(ShopCartStateService).add({ product: lunch, kit });
    expect((await open(withdrawn)).add().disabled).toBe(true);
  });

  it('opens as it was saved, and changes as many as are in the cart', async () => {
    TestBed.inject(ShopCartStateService).add({
      product: lunch,
      count: 3,
      kit: toKitSelection({ first: soup, drink: withSyrup }),
    });
    const { add, choose, tap } = await open();
    // Three at 719.85 make 2159.55. Spaces are removed first, as the price may be drawn with a gap
    // between the thousands.
    expect(add().textContent.replace(/\s/g, '')).toContain('2159,55');
    // The group is now tapped by the name of the dish that fills it.
    await choose('Латте', tea);
    await tap('Добавить в корзину');
    // The count stays 3, and the syrup and the milk leave together with latte: 3 × 590 = 1770.
    expect(line()).toMatchObject({ count: 3, sum: 1770, kit: toKitSelection({ first: soup, drink: tea }) });
  });

  // Neither answer has an id, and that is what the sheet checks before it replaces a dish.
  it.each([
    ['was closed', undefined],
    ['did not open a second time', {}],
  ])('keeps what is chosen when the sheet of a group %s', async (_, answer) => {
    const { host, choose } = await open();
    await choose('Первое', soup);
    await choose('Борщ', answer);
    expect(host.textContent).toContain('Выбрано 1 из 2');
  });
});
