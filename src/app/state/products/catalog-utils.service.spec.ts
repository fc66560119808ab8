/*
 * Checks the rules for letting products into the cart, opening their sheets, and working out
 * weights, prices and stock. The service runs with stubs for sign-in, order and navigation, which
 * the tests adjust to steer `checkProduct` and to see which sheet was opened. Those stubs are
 * shared by all tests, so the setup before each one matters. Sizes, units and prices are partly
 * checked on the plain functions of the product rules.
 */
import { TestBed } from '@angular/core/testing';
import type { ProductModel } from '../../core/api/records/product';
import { AuthService } from '../../core/auth/auth.service';
import { CartAddSource } from '../../core/codes/cart-add-source';
import { NavigationService } from '../../core/navigation/navigation.service';
import { ToastControllerService } from '../../core/overlay/toast-controller.service';
import { OrderService } from '../order/order.service';
import { ShopSettingsDefaults } from '../shop-settings/shop-settings';
import { ShopSettingsStateService } from '../shop-settings/shop-settings-state.service';
import { CatalogUtilsService } from './catalog-utils.service';
import { getDefaultChild, getPriceUnit, isCountedByWeight, isProductUnit } from './product-rules';

/**
 * A plain product without a kit, which therefore opens in the ordinary sheet unless `product` says
 * otherwise.
 */
const row = (product: Partial<ProductModel> = {}) => ({ name: '', product: { id: 'pie', ...product } });

/**
 * Priced at 45.5 per 100 g and counted in steps of 100 g: a count of 3, the smallest allowed,
 * stands for 3 × 100 / 1000 = 0.3 kg.
 */
const cheese: ProductModel = {
  id: 'cheese',
  price: 45.5,
  price_factor: 100,
  price_unit: 'г',
  unit: 'кг',
  quantity_increment: 1,
  quantity_min: 3,
};

describe('CatalogUtilsService', () => {
  // The service gets this same object, so a test can sign the customer out after the service has
  // been created.
  const auth = { isLogged: true };
  const order = {
    prepareCartData: vi.fn(async () => undefined),
    isExcludedInDelivery: vi.fn(() => false),
    isExcludedInTakeAway: vi.fn(() => false),
    isInvalidOrderParams: vi.fn(() => false),
  };
  const navigation = {
    closeModal: vi.fn(),
    getOpenModals: vi.fn((): string[] => []),
    openShopProductViewModal: vi.fn(),
    openShopProductViewComboModal: vi.fn(),
  };
  let catalogUtilsService: CatalogUtilsService;

  beforeEach(() => {
    // Forgets recorded calls only: return values set by `mockReturnValue` stay, and the plain
    // `isLogged` field has to be set back by hand.
    vi.clearAllMocks();
    auth.isLogged = true;
    TestBed.configureTestingModule({
      providers: [
        { provide: AuthService, useValue: auth },
        { provide: OrderService, useValue: order },
        { provide: NavigationService, useValue: navigation },
        { provide: ToastControllerService, useValue: {} },
      ],
    });
    catalogUtilsService = TestBed.inject(CatalogUtilsService);
  });

  const open = (product?: Partial<ProductModel>) =>
    catalogUtilsService.openProductModal({
      productRow: row(product),
      viewType: 'row',
      cartAddSource: CartAddSource.CATALOGUE_DEFAULT,
    });

  // An unavailable product must be refused before `prepareCartData`, or the customer would be
  // asked for order details in vain.
  it('asks for nothing where the product cannot be had today', async () => {
    expect(await catalogUtilsService.checkProduct(row({ available_today: false }))).toBe(false);
    expect(order.prepareCartData).not.toHaveBeenCalled();
  });

  // Each refusal is set for one call, and that call must use it up, or it would spill into the
  // next check. The checks stop at the first refusal, so the one for take-away ends before the
  // order parameters are looked at.
  it('lets a product into the cart once the order has all it needs', async () => {
    expect(await catalogUtilsService.checkProduct(row())).toBe(true);
    order.isExcludedInTakeAway.mockReturnValueOnce(true);
    expect(await catalogUtilsService.checkProduct(row())).toBe(false);
    order.isInvalidOrderParams.mockReturnValueOnce(true);
    expect(await catalogUtilsService.checkProduct(row())).toBe(false);
    // An earlier customer may have left his address behind.
    auth.isLogged = false;
    expect(await catalogUtilsService.checkProduct(row())).toBe(false);
  });

  it('opens combos in their own sheet, and gives every sheet a product that it may change', async () => {
    const kit = { groups: [{ id: 'drink', name: 'Напиток', required: true, items: [] }] };
    await open();
    expect(navigation.openShopProductViewModal).toHaveBeenCalledOnce();
    await open({ kit });
    const { product, ...options } = navigation.openShopProductViewComboModal.mock.lastCall![0] as {
      product: ProductModel;
    };
    // Its pictures are on the device in the shape that the list has.
    expect(options).toMatchObject({ viewType: 'row' });
    // Equal in content but not the same object: the sheet works on a deep clone, so choices made
    // there do not show in the list.
    expect(product.kit).toEqual(kit);
    expect(product.kit).not.toBe(kit);
  });

  it('lets a suggested product take the place of the one whose card suggests it', async () => {
    await open();
    expect(navigation.closeModal).not.toHaveBeenCalled();
    // Forgets the first opening, so that the order of calls below is judged by the second alone.
    navigation.openShopProductViewModal.mockClear();
    navigation.getOpenModals.mockReturnValueOnce(['ShopProductViewModal']);
    await open();
    expect(navigation.closeModal).toHaveBeenCalledBefore(navigation.openShopProductViewModal);
  });

  it('opens nothing after a refused check, and checks nothing where the app only shows the menu', async () => {
    // Stays in force for both openings. The second one succeeds only because `hideMobileAppCart`
    // skips the check altogether.
    order.isInvalidOrderParams.mockReturnValue(true);
    await open();
    expect(navigation.openShopProductViewModal).not.toHaveBeenCalled();
    TestBed.inject(ShopSettingsStateService).updateState('settings', {
      ...ShopSettingsDefaults,
      hideMobileAppCart: true,
    });
    await open();
    expect(navigation.openShopProductViewModal).toHaveBeenCalledOnce();
  });

  it('offers the default size first, or else the first of the cheapest', () => {
    // The ids are the places in the list: 1 and 2 tie at 200 and the earlier wins. The default
    // size wins below although it is the dearest.
    const sizes = [300, 200, 200].map((price, place) => ({ id: String(place), price }));
    expect(getDefaultChild(sizes)?.id).toBe('1');
    expect(getDefaultChild([...sizes, { id: 'usual', price: 500, is_default: true }])?.id).toBe('usual');
    expect(getDefaultChild([])).toBeUndefined();
  });

  it('tells weights in kilograms and the price of the least that can be bought', () => {
    expect(catalogUtilsService.getWeightCount(cheese, 3)).toBe('0.3 кг');
    // The shown unit follows `price_unit`, so a different `unit` changes nothing.
    expect(catalogUtilsService.getWeightCount({ ...cheese, unit: 'г' }, 3)).toBe('0.3 кг');
    const { quantity_increment: _, ...steak } = cheese;
    expect(isProductUnit(steak)).toBe(true);
    const berries = { ...cheese, quantity_min: undefined };
    // Without a smallest quantity, this product counts by weight only when `count_items_weight`
    // says so.
    expect(
      [{}, { count_items_weight: true }].map((more) => isCountedByWeight({ ...berries, ...more })),
    ).toEqual([false, true]);
    expect(catalogUtilsService.getUnitOfTheProduct(cheese)).toBe('0.1 кг');
    expect(catalogUtilsService.getUnitOfTheProduct(cheese, true)).toBe('0.3 кг');
    // A factor of 0 is taken as 1, and metres are not divided by 1000 as grams are.
    expect(catalogUtilsService.getUnitOfTheProduct({ ...cheese, price_factor: 0, price_unit: 'м' })).toBe(
      '1 м',
    );
    // For the minimum, 45.5 × 3 = 136.5; otherwise the price of one step. A feature adds its
    // difference: 45.5 + 90.5 = 136.
    expect(getPriceUnit(cheese, true)).toBe(136.5);
    expect(getPriceUnit(cheese)).toBe(45.5);
    const features = { beans: { feature_id: 'beans', is_default: false, price_diff: 90.5 } };
    expect(getPriceUnit({ ...cheese, features })).toBe(136);
  });

  // The count is what is already chosen, and the question is whether one more step fits. From 4 of
  // 5 the fifth still fits; from 0 the smallest quantity counts, so 3 is too much for a stock of
  // 2. Weighed stock is in kilograms: a third step of cheese needs 0.3.
  it.each([
    ['no limit', {}, 99, true],
    ['nothing left', { stock_count: '0' }, 0, false],
    ['one more left', { stock_count: '5' }, 4, true],
    ['no more left', { stock_count: '5' }, 5, false],
    ['less left than the smallest quantity', { stock_count: '2', quantity_min: 3 }, 0, false],
    ['300 g left of a weighed product', { ...cheese, stock_count: '0.3' }, 2, true],
    ['200 g left of a weighed product', { ...cheese, stock_count: '0.2' }, 2, false],
  ])('adds as far as the stock goes: %s', (_, product, count, isEnough) => {
    expect(catalogUtilsService.hasEnoughStockCount({ id: 'pie', ...product }, count)).toBe(isEnough);
  });
});
