/*
 * Tests the product tile against the real cart state, with network, navigation, metrics and toasts
 * as doubles. show() renders one tile and returns helpers that tap it and read its price, reasons
 * and count as one line of text. The cart calculation never answers, so the sums seen here are
 * worked out on the client. Two methods of the real CatalogUtilsService are replaced, so a test
 * can decide whether a product may be added and count how often the card is opened.
 */
import { inputBinding, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ApiService } from '../../core/api/api.service';
import type { CartLine } from '../../core/api/records/cart';
import type { ProductModel } from '../../core/api/records/product';
import { AuthService } from '../../core/auth/auth.service';
import { ProductType } from '../../core/codes/app-codes';
import { MetricaService } from '../../core/metrica/metrica.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { ToastControllerService } from '../../core/overlay/toast-controller.service';
import { OrderCartStateService } from '../../state/order-cart/order-cart-state.service';
import { CatalogUtilsService } from '../../state/products/catalog-utils.service';
import { ServerStateService } from '../../state/server-state/server-state.service';
import { ShopCartStateService } from '../../state/shop-cart/shop-cart-state.service';
import { type ProductTileShape, ShopProductComponent } from './shop-product.component';

/**
 * Has no sizes, modifiers or type, so one tap is enough to add it.
 */
const bread: ProductModel = { id: 'bread', name: 'Хлеб', price: 180, is_active: true };
/**
 * Priced per 100 г but shown in кг: a count of 1 stands for 0.1 кг, and the smallest order is 3,
 * which is 0.3 кг.
 */
const cheese: ProductModel = {
  id: 'cheese',
  name: 'Сыр',
  price: 189.9,
  price_factor: 100,
  price_unit: 'г',
  unit: 'кг',
  quantity_increment: 1,
  quantity_min: 3,
};

describe('ShopProductComponent', () => {
  // A promise that stays pending, so no answer can change the cart in the middle of a test.
  const never = () => new Promise(() => undefined);
  const showToast = vi.fn();
  const checkProduct = vi.fn();
  const openProductModal = vi.fn();

  beforeEach(() => {
    vi.clearAllMocks();
    // Set anew for each test, because clearing the calls doesn't bring back an answer that a test
    // has replaced.
    checkProduct.mockResolvedValue(true);
    TestBed.configureTestingModule({
      providers: [
        { provide: ApiService, useValue: { shopCalcCart: never } },
        { provide: AuthService, useValue: { isLogged: true } },
        { provide: MetricaService, useValue: { addCartItem: vi.fn(), removeCartItem: vi.fn() } },
        { provide: NavigationService, useValue: {} },
        { provide: ServerStateService, useValue: { settled: never, set: never } },
        { provide: ToastControllerService, useValue: { showToast } },
      ],
    });
    // Has to follow configureTestingModule, as the first inject fixes the providers. Only this
    // instance is changed; the rest of the service stays real.
    Object.assign(TestBed.inject(CatalogUtilsService), { checkProduct, openProductModal });
  });

  /** As the till knows it by now. */
  function setProduct(product: CartLine['product']): void {
    // Swaps the product of one cart line and keeps its count and the other fields. The product
    // must have been added before, as there is no cart to copy otherwise. The other lines are
    // dropped.
    const orderCartStateService = TestBed.inject(OrderCartStateService);
    const cart = orderCartStateService.uniqCart!;
    orderCartStateService.setCart({
      ...cart,
      products: { [product.id]: { ...cart.products[product.id], product } },
    });
  }

  async function show(product: ProductModel, viewType: ProductTileShape = 'column') {
    // Bound as a signal, so a test can change the focus after the tile is rendered; product and
    // shape stay fixed.
    const isSearchFocus = signal(false);
    const tile = TestBed.createComponent(ShopProductComponent, {
      bindings: [
        inputBinding('productRow', () => ({ product, name: product.name ?? '' })),
        inputBinding('viewType', () => viewType),
        inputBinding('isSearchFocus', isSearchFocus),
      ],
    });
    const element = tile.nativeElement as HTMLElement;
    await tile.whenStable();
    const find = (selector: string) => element.querySelector<HTMLElement>(selector);
    return {
      isSearchFocus,
      find,
      /** Price, reasons and count, as they are read. */
      text: () => {
        // Walks the text nodes in document order, including text that is only meant for screen
        // readers. Runs of white space, no-break spaces too, become one space, so the expected
        // strings can be typed plainly.
        const texts = document.createTreeWalker(find('.product-buy')!, NodeFilter.SHOW_TEXT);
        const read: string[] = [];
        while (texts.nextNode()) read.push(texts.currentNode.nodeValue!.replace(/\s+/g, ' ').trim());
        return read.filter(Boolean).join(' ');
      },
      tap: async (selector: string) => {
        // Lets the tile take in what the test has just changed, so that the button being sought is
        // there.
        await tile.whenStable();
        // click() alone sends no pointerdown, which comes first in a real tap.
        find(selector)!.dispatchEvent(new Event('pointerdown', { bubbles: true }));
        find(selector)!.click();
        await tile.whenStable();
      },
    };
  }

  // Matches the start of the label only, so what follows it doesn't matter.
  const plus = '[aria-label^=Больше]';
  const minus = '[aria-label^=Меньше]';
  const bin = '[aria-label^=Убрать]';

  it('says why a service cannot be ordered alone', async () => {
    const { tap } = await show({ ...bread, type: ProductType.SERVICE });
    await tap('.add-button');
    expect(showToast).toHaveBeenCalledOnce();
    const shopCartStateService = TestBed.inject(ShopCartStateService);
    // The service is refused while the cart is empty; with the cheese in it the same tap succeeds.
    expect(shopCartStateService.countProduct('bread')).toBe(0);
    shopCartStateService.add({ product: cheese });
    await tap('.add-button');
    expect(shopCartStateService.countProduct('bread')).toBe(1);
  });

  it('puts a product into the cart with one tap and takes it out again', async () => {
    const tile = await show(bread);
    expect(tile.text()).toBe('180 ₽');
    await tile.tap('.add-button');
    expect(tile.text()).toBe('180 ₽ 1');
    // The count goes from 1 to 2 and back to 1, where the bin is offered, and the bin takes the
    // last one out.
    await tile.tap(plus);
    await tile.tap(minus);
    await tile.tap(bin);
    expect(tile.text()).toBe('180 ₽');
    expect(openProductModal).not.toHaveBeenCalled();
  });

  it('asks for what an order needs once, however often the plus is tapped meanwhile', async () => {
    let answer!: (isAllowed: boolean) => void;
    // Holds the answer back until the test gives it, so the second tap falls into the time of
    // waiting.
    checkProduct.mockReturnValue(new Promise((resolve) => (answer = resolve)));
    const tile = await show(bread);
    await tile.tap('.add-button');
    await tile.tap('.add-button');
    expect(checkProduct).toHaveBeenCalledOnce();
    answer(false);
    // This tap leaves the cart alone and gives the tile time to take in the refusal.
    await tile.tap('.product-text');
    expect(tile.text()).toBe('180 ₽');
  });

  it('shows a wide tile’s whole sum, and weights as weights from the smallest quantity on', async () => {
    const tile = await show({ ...cheese, old_price: 200 }, 'row');
    // For the smallest quantity of 3: 189.9 × 3 = 569.7, and the old price 200 × 3 = 600. The
    // price per 0.1 кг stays beside them.
    expect(tile.text()).toBe('189,9 ₽ / 0.1 кг 600 ₽ 569,7 ₽ за 0.3 кг в корзину: Сыр');
    await tile.tap('.price-button');
    expect(tile.find('output')!.textContent).toBe('0.3 кг');
    // At the smallest quantity the bin is shown, since one step less would fall below the minimum.
    expect(tile.find(bin)).not.toBeNull();
    await tile.tap(plus);
    // Four steps: 189.9 × 4 = 759.6 for 0.4 кг.
    expect(tile.text()).toBe('189,9 ₽ / 0.1 кг 759,6 ₽ 0.4 кг');
  });

  it('crosses out no price that is lower than what is asked with all extras', async () => {
    const modifiers = { single: [{ id: 'jam', name: 'Джем', price: 60 }], groups: [] };
    const toast = { ...bread, old_price: 200, modifiers };
    const shopCartStateService = TestBed.inject(ShopCartStateService);
    shopCartStateService.add({ product: toast });
    expect((await show(toast, 'row')).text()).toBe('200 ₽ 180 ₽ 1');
    // Jam raises the price of the line to 180 + 60 = 240. The old price of 200 is now the lower
    // one and is no longer shown.
    shopCartStateService.handleUpdateMetrics({
      product: toast,
      modifiers: { single: { jam: 1 }, groups: {} },
    });
    expect((await show(toast, 'row')).text()).toBe('240 ₽ 1');
  });

  it('opens what needs a choice, and counts all sizes together without adding any', async () => {
    // The default comes second on purpose: the tile must show its 290 and not the 250 of the first
    // size.
    const sizes = [
      { id: 'small', price: 250 },
      { id: 'usual', price: 290, is_default: true },
    ];
    const shopCartStateService = TestBed.inject(ShopCartStateService);
    sizes.forEach((product) => shopCartStateService.add({ product }));
    const tile = await show({ id: 'latte', name: 'Латте', price: 0, unit: 'мл', children: sizes });
    // One of each size is in the cart, which makes 2 together. There is no plus, as the tile can't
    // know which size is meant.
    expect(tile.text()).toBe('290 ₽ В корзине: 2');
    expect(tile.find(plus)).toBeNull();
    await tile.tap('output');
    expect(openProductModal).toHaveBeenCalledTimes(1);
    shopCartStateService.clearProducts();
    await tile.tap('.product-picture');
    await tile.tap('.add-button');
    await tile.tap('.product-text');
    await tile.tap('.product-text button');
    // One tap on the count and four on the empty tile make 5. The button inside the text counts
    // once, although its click bubbles through the text as well.
    expect(openProductModal).toHaveBeenCalledTimes(5);
  });

  it.each([
    ['withdrawn', { is_active: false, error_message: 'Съели' }, 'Съели'],
    ['not made today', { available_today: false }, 'Товар недоступен'],
    ['used up', { stock_count: '0' }, 'Товар недоступен'],
  ])('sells nothing that is %s, but lets go of it', async (_, state, reason) => {
    // Adds the product while it can still be ordered; the tile then gets it in its changed state.
    TestBed.inject(ShopCartStateService).add({ product: bread });
    const tile = await show({ ...bread, ...state }, 'row');
    // The reason takes the place of the price while the line is in the cart. The plus then does
    // nothing, but the bin still works.
    expect(tile.text()).toBe(`${reason} 1`);
    await tile.tap(plus);
    await tile.tap(bin);
    // The price is back beside the reason, but no button offers to add it again.
    expect(tile.text()).toBe(`180 ₽ ${reason}`);
    expect(tile.find('.add-button, .price-button')).toBeNull();
  });

  it('says of what is in the cart that this café does not make it', async () => {
    const error_message = 'Недоступен для заказа в этом кафе';
    TestBed.inject(ShopCartStateService).add({ product: bread });
    // Only the cart's copy is unavailable, while the tile still gets the bread from the catalogue.
    // Once the line is gone the product is therefore offered again.
    setProduct({ ...bread, active: false, error_message });
    const tile = await show(bread, 'row');
    expect(tile.text()).toBe(`${error_message} 1`);
    await tile.tap(plus);
    await tile.tap(bin);
    expect(tile.text()).toBe('180 ₽ в корзину: Хлеб');
  });

  it('stops at the stock and says so to who taps twice', async () => {
    const tile = await show({ ...bread, stock_count: '2' });
    await tile.tap('.add-button');
    await tile.tap(plus);
    // Reaching the stock of 2 is no reason for a message; only the tap that would exceed it brings
    // the toast.
    expect(showToast).not.toHaveBeenCalled();
    await tile.tap(plus);
    expect(tile.text()).toBe('180 ₽ 2');
    expect(showToast).toHaveBeenCalledWith('Количество товаров ограничено', 'dark');
  });

  it('takes the tap that leaves the search bar for nothing else', async () => {
    const tile = await show(bread);
    tile.isSearchFocus.set(true);
    await tile.tap('.add-button');
    await tile.tap('.product-picture');
    // Neither tap did anything while the search bar had the focus: nothing was added and no card
    // was opened.
    expect([tile.text(), openProductModal.mock.calls.length]).toEqual(['180 ₽', 0]);
    tile.isSearchFocus.set(false);
    await tile.tap('.add-button');
    // The focus holds back only the first addition and the opening of the card; the plus of a
    // product already in the cart still counts, from 1 to 2.
    tile.isSearchFocus.set(true);
    await tile.tap(plus);
    expect(tile.text()).toBe('180 ₽ 2');
  });
});
