/*
 * Checks how a product is picked for one group of a combo, and with what the sheet closes.
 * Navigation is replaced by mocks: one plays the nested product sheet and gives back a prepared
 * answer, the other records the result of the confirmation. A test taps buttons by their label,
 * then looks at what was passed to these two.
 */
import { inputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { ProductModel } from '../../core/api/records/product';
import { CartAddSource } from '../../core/codes/cart-add-source';
import { NavigationService } from '../../core/navigation/navigation.service';
import { CatalogUtilsService } from '../../state/products/catalog-utils.service';
import { ShopProductViewComboItemModal } from './shop-product-view-combo-item.modal';

const tea: ProductModel = { id: 'tea', name: 'Чай' };
const latte: ProductModel = {
  id: 'latte',
  name: 'Латте',
  modifiers: { single: [{ id: 'syrup', name: 'Сироп', price: 40 }], groups: [] },
};
/**
 * Has no groups part: a selection with only one of its two parts is accepted as an answer.
 */
const withSyrup = { single: { syrup: 1 } };

describe('ShopProductViewComboItemModal', () => {
  const navigation = {
    closeModal: vi.fn(),
    openShopProductViewModal: vi.fn<(inputs: { product: ProductModel }) => Promise<unknown>>(),
  };

  beforeEach(() => {
    vi.clearAllMocks();
    TestBed.configureTestingModule({
      providers: [
        { provide: CatalogUtilsService, useValue: { getViewType: () => 'row' } },
        { provide: NavigationService, useValue: navigation },
      ],
    });
  });

  async function open(selectedProduct: ProductModel | null) {
    const inputs = {
      group: { id: 'drink', name: 'Напиток', items: [tea, latte] },
      selectedProduct,
      comboProductId: 'lunch',
      cartAddSource: CartAddSource.CATALOGUE_DEFAULT,
    };
    const sheet = TestBed.createComponent(ShopProductViewComboItemModal, {
      bindings: Object.entries(inputs).map(([name, value]) => inputBinding(name, () => value)),
    });
    await sheet.whenStable();
    // A function, because the label of a product changes from "Выбрать" to "Выбрано" once it is
    // chosen.
    const buttons = () => [...(sheet.nativeElement as HTMLElement).querySelectorAll('button')];
    return {
      tap: async (name: string, answer?: unknown) => {
        // The answer has to be queued before the click, which calls the mock at once.
        navigation.openShopProductViewModal.mockResolvedValueOnce(answer);
        buttons()
          .find((button) => (button.ariaLabel ?? button.textContent).includes(name))!
          .click();
        await sheet.whenStable();
      },
    };
  }

  it('hands back the product with the modifiers that were chosen for it', async () => {
    const { tap } = await open(tea);
    await tap('Выбрать: Латте', withSyrup);
    // An empty object is no selection, so the syrup from the first tap stays.
    await tap('Выбрано: Латте', {});
    // At the first opening tea was still chosen, so latte came without modifiers; at the second it
    // brought its own along.
    expect(
      navigation.openShopProductViewModal.mock.calls.map(([{ product }]) => product.comboModifiers),
    ).toEqual([undefined, withSyrup]);
    await tap('Подтвердить выбор');
    expect(navigation.closeModal).toHaveBeenCalledWith({ ...latte, comboModifiers: withSyrup });
  });

  it('keeps the earlier product while nothing has been chosen for another one', async () => {
    const { tap } = await open(tea);
    // The nested sheet was closed without an answer, so latte never takes the place of tea.
    await tap('Выбрать: Латте', undefined);
    await tap('Подтвердить выбор');
    expect(navigation.closeModal).toHaveBeenCalledWith(tea);
  });
});
