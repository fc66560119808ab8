/*
 * Tests the combo block and the sheet for choosing apart from each other, with the navigation
 * between them replaced by mocks. For the block, the test plays the sheet and queues its answers;
 * for the sheet, it reads the answer from `closeModal`. What the block emits is gathered in a
 * list, so the order and number of reports are checked as well as their contents.
 */
import { inputBinding, outputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { type KitGroup, type ProductModel, readProduct } from '../../core/api/records/product';
import { NavigationService } from '../../core/navigation/navigation.service';
import type { KitItems } from '../../state/modifiers/kit-selection';
import { ShopProductKitSelectModalComponent } from '../shop-product-kit-select-modal/shop-product-kit-select-modal.component';
import { ShopProductKitComponent } from './shop-product-kit.component';

const dish = (id: string): ProductModel => ({ id, name: id });
const [soup, ramen, tea] = ['Суп', 'Рамен', 'Чай'].map(dish);
/**
 * Only the required group starts filled, with its first dish, the soup. The drink starts as null.
 */
const groups: KitGroup[] = [
  { id: 'drink', name: 'Напиток', required: false, items: [tea] },
  { id: 'first', name: 'Первое', required: true, items: [soup, ramen] },
];
const lunch = { id: 'lunch', kit: { groups } };

const navigation = { closeModal: vi.fn(), openShopProductKitSelectModal: vi.fn() };

// All tests share the same mocks, so calls recorded by one must not be counted in the next.
beforeEach(() => {
  vi.clearAllMocks();
  TestBed.configureTestingModule({ providers: [{ provide: NavigationService, useValue: navigation }] });
});

/**
 * Matches the whole `aria-label`. When no button has it, the call on `undefined` throws and the
 * test fails at the tap.
 */
const tap = (host: HTMLElement, name: string) =>
  [...host.querySelectorAll('button')].find(({ ariaLabel }) => ariaLabel === name)!.click();

it('starts with what is required, and empties a group only when the customer does', async () => {
  const reports: KitItems[] = [];
  const block = TestBed.createComponent(ShopProductKitComponent, {
    bindings: [
      inputBinding('product', () => lunch),
      outputBinding<KitItems>('change', (items) => reports.push(items)),
    ],
  });
  await block.whenStable();
  // The answer has to be queued before the tap, because the tap asks for the sheet at once.
  // Waiting afterwards lets the answer reach the block and its report.
  const change = async (name: string, answer: unknown) => {
    navigation.openShopProductKitSelectModal.mockResolvedValueOnce(answer);
    tap(block.nativeElement as HTMLElement, `Изменить: ${name}`);
    await block.whenStable();
  };
  // The button is named after the group while it is empty and after the product once there is one.
  // Of the four answers only the first and the last change anything: `undefined` and `{}` both
  // carry no product and leave the tea in place. With the start that makes three reports.
  await change('Напиток', { product: tea });
  await change('Чай', undefined);
  await change('Чай', {});
  await change('Чай', { product: null });
  expect(reports).toEqual([
    { first: soup, drink: null },
    { first: soup, drink: tea },
    { first: soup, drink: null },
  ]);
});

it('asks for the modifiers of what is in the combo', async () => {
  // Exactly one milk has to be taken, so the first one counts 1 before any tap.
  const milk = { id: 'milk', name: 'Молоко', minAmount: 1, maxAmount: 1 };
  const modifiers = ['Обычное', 'Овсяное'].map((id) => ({ id, name: id, price: 0 }));
  const latte = readProduct({ ...tea, modifiers: { groups: [{ ...milk, modifiers }] } });
  // Keeps the id `drink` but makes the group required, so the latte stands in it from the start
  // and its modifiers are shown without opening a sheet.
  const breakfast = { id: 'breakfast', kit: { groups: [{ ...groups[0], required: true, items: [latte] }] } };
  const reports: KitItems[] = [];
  const block = TestBed.createComponent(ShopProductKitComponent, {
    bindings: [
      inputBinding('product', () => breakfast),
      outputBinding<KitItems>('change', (items) => reports.push(items)),
    ],
  });
  await block.whenStable();
  // Reads the latest report at each call, so it has to be called again after the block has
  // settled.
  const chosen = () => reports.at(-1)?.['drink']?.comboModifiers?.groups;
  expect(chosen()).toEqual({ milk: { Обычное: 1, Овсяное: 0 } });
  (block.nativeElement as HTMLElement).querySelectorAll<HTMLElement>('[role=radio]')[1].click();
  await block.whenStable();
  expect(chosen()).toEqual({ milk: { Обычное: 0, Овсяное: 1 } });
});

// Each row holds the title, whether the group is required, the button to tap and the product the
// sheet must close with. The second row expects `comboModifiers`, which only the chosen copy has
// and the soup in the list has not.
it.each([
  ['takes back what may be left out', false, 'Отменить: Суп', null],
  ['keeps what is required as it was chosen', true, 'Выбрано: Суп', { ...soup, comboModifiers: {} }],
  ['takes another dish at once', true, 'Выбрать: Рамен', ramen],
])('%s', async (_, required, button, product) => {
  const inputs = { products: [soup, ramen], selectedProduct: { ...soup, comboModifiers: {} }, required };
  // The keys of `inputs` serve as the names of the sheet's inputs, so they must match them
  // exactly.
  const sheet = TestBed.createComponent(ShopProductKitSelectModalComponent, {
    bindings: Object.entries(inputs).map(([name, value]) => inputBinding(name, () => value)),
  });
  await sheet.whenStable();
  tap(sheet.nativeElement as HTMLElement, button);
  expect(navigation.closeModal).toHaveBeenCalledWith({ product });
});
