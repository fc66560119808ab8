/*
 * Opens the sheet of one present with its services replaced by stubs, and checks which ways of
 * getting the present it offers and what it says when the product cannot be added. The open helper
 * builds a present for a realization channel and renders the real template, so the tests judge by
 * the buttons and texts in the page. The answers of the menu are set in each case before the click
 * on the cart button.
 */
import { inputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { NavigationService } from '../../core/navigation/navigation.service';
import { NavigationActionService } from '../../page/navigation-action/navigation-action.service';
import { LibraryFunctionService } from '../../state/library/library-function.service';
import { OrderService } from '../../state/order/order.service';
import { readPresent } from '../../state/presents/present';
import { PresentsStateService } from '../../state/presents/presents-state.service';
import { ProductInfoStateService } from '../../state/products/product-info-state.service';
import { ShopCartStateService } from '../../state/shop-cart/shop-cart-state.service';
import { ProfilePresentItemModal } from './profile-present-item.modal';

const handleAddItem = vi.fn();
const getProductFromProductId = vi.fn();
const hasRequestFailed = vi.fn();

/**
 * The id equals that of the product in the cases below, as the sheet looks the product up by the
 * present's id.
 */
async function open(realization_channel: number) {
  const present = readPresent({
    id: 'tea',
    name: 'Чай',
    expire_at: '2027-01-31 00:00:00+12:00',
    images_url: '[]',
    physical_sale_point_ids: '{}',
    realization_channel,
  });
  const sheet = TestBed.createComponent(ProfilePresentItemModal, {
    bindings: [inputBinding('present', () => present)],
  });
  // The template has to be rendered before its elements can be queried.
  await sheet.whenStable();
  const element = sheet.nativeElement as HTMLElement;
  // A function, so that each call sees the footer as it is now and not as it was before a click.
  const buttons = () => [...element.querySelectorAll<HTMLElement>('footer > button')];
  return { buttons, element, sheet };
}

beforeEach(() => {
  // The mock outlives a single test, and a call left over from an earlier one would break the
  // check that nothing was added.
  handleAddItem.mockReset();
  TestBed.configureTestingModule({
    providers: [
      { provide: LibraryFunctionService, useValue: { getProductFromProductId } },
      { provide: NavigationService, useValue: {} },
      { provide: NavigationActionService, useValue: {} },
      { provide: OrderService, useValue: { setupOrderType: async () => true } },
      { provide: PresentsStateService, useValue: {} },
      { provide: ProductInfoStateService, useValue: { $isErrorResponse: hasRequestFailed } },
      { provide: ShopCartStateService, useValue: { handleAddItem, remoteCalcCart: vi.fn() } },
    ],
  });
});

// Midnight at +12:00 is noon of 30 January in UTC, so converting the moment to a time zone further
// west would show the 30th instead of the 31st.
it('offers the ways in which the present can be had, and tells its last day as it was written', async () => {
  const offers: string[][] = [];
  for (const channel of [0, 1, 2, 3]) {
    const { buttons, element } = await open(channel);
    offers.push(buttons().map(({ textContent }) => textContent.trim()));
    expect(element.textContent).toContain('31.01.2027');
    expect(element.querySelector('app-present-picture, .text-button')).toBeNull();
  }
  // By channel: 0 gives both ways, 1 only the cart, 2 only collecting, 3 none.
  expect(offers).toEqual([['Забрать', 'В корзину'], ['В корзину'], ['Забрать'], []]);
});

// The first and the last case get the same undefined product; only the failed request tells them
// apart.
it.each([
  ['says so when the present is not in the menu', undefined, false, true],
  ['says so when the present is sold out', { id: 'tea', is_active: false }, false, true],
  ['offers another try when the menu could not be loaded', undefined, true, false],
])('%s', async (_case, product, hasFailed, isSaid) => {
  getProductFromProductId.mockResolvedValue(product);
  hasRequestFailed.mockReturnValue(hasFailed);
  const { buttons, element, sheet } = await open(1);
  // Channel 1 offers the cart alone, so the first button is the one that adds.
  buttons()[0].click();
  await sheet.whenStable();
  expect(!!element.querySelector('[role=alert]')?.textContent.includes('нельзя заказать')).toBe(isSaid);
  expect(handleAddItem).not.toHaveBeenCalled();
  // The button has to be free again after a try that added nothing.
  expect(buttons()[0].getAttribute('aria-busy')).toBe('false');
});
