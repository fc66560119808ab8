/*
 * Draws the modifiers block in a real component fixture, taps its options, and checks both what is
 * marked as chosen and what is reported to the parent. A helper binds the product to a signal and
 * collects the reports in order, so a test can replace the product and read the history. The cart
 * state is filled before the block is created wherever a saved choice matters, because the
 * starting selection is worked out from it.
 */
import { inputBinding, outputBinding, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { LocalCart } from '../../core/api/records/cart';
import type { Modifier, ModifierGroup, ProductModel } from '../../core/api/records/product';
import { OrderCartStateService } from '../../state/order-cart/order-cart-state.service';
import { type ModifiersChange, ShopProductModifiersComponent } from './shop-product-modifiers.component';

/**
 * By default an extra is free and optional, and can be taken once.
 */
const extra = (id: string, maxAmount = 1, price = 0): Modifier => ({
  id,
  name: id,
  price,
  minAmount: 0,
  maxAmount,
});
/**
 * The limits are spread last, so they override the defaults, and each id doubles as the visible
 * name.
 */
const group = (id: string, limits: Partial<ModifierGroup>, ...ids: string[]): ModifierGroup => ({
  id,
  name: id,
  childRestrictions: true,
  modifiers: ids.map((name) => extra(name)),
  ...limits,
});
const latte: ProductModel = {
  id: 'latte',
  modifiers: {
    groups: [group('Молоко', { minAmount: 1, maxAmount: 1 }, 'Обычное', 'Овсяное')],
    single: [extra('Сироп', 3, 40)],
  },
};

/**
 * Reports are collected from creation on, so the first one, sent before any tap, is in the list
 * too.
 */
async function show(product: ProductModel, inputs: Record<string, unknown> = {}) {
  const $product = signal(product);
  const reports: ModifiersChange[] = [];
  const block = TestBed.createComponent(ShopProductModifiersComponent, {
    bindings: [
      inputBinding('product', $product),
      ...Object.entries(inputs).map(([name, value]) => inputBinding(name, () => value)),
      outputBinding<ModifiersChange>('changeEvent', (change) => reports.push(change)),
    ],
  });
  await block.whenStable();
  const host = block.nativeElement as HTMLElement;
  // Looked up again on each call, so a test reads the row as it is drawn now.
  const option = (name: string) =>
    [...host.querySelectorAll<HTMLButtonElement>('.option')].find((row) => row.textContent.includes(name))!;
  return {
    host,
    reports,
    option,
    // An option that is a button is clicked itself; any other row is a counter, and its plus
    // button is clicked instead. Waiting for the fixture to settle lets the next check see the new
    // drawing.
    tap: async (name: string) => {
      (option(name).matches('button')
        ? option(name)
        : option(name).querySelector<HTMLElement>('[aria-label^=Добавить]')!
      ).click();
      await block.whenStable();
    },
    // Reads only the options that carry aria-checked, so an extra with a counter, such as Сироп,
    // is not listed.
    chosen: () => [...host.querySelectorAll('[aria-checked=true]')].map((row) => row.textContent.trim()),
    change: async (next: ProductModel) => {
      $product.set(next);
      await block.whenStable();
    },
  };
}

describe('ShopProductModifiersComponent', () => {
  it('tells once what is chosen at first, and then each change', async () => {
    const { reports, tap, chosen } = await show(latte);
    // The group needs one, so its first modifier starts at 1, and everything else is present with
    // an explicit 0.
    const start = { single: { Сироп: 0 }, groups: { Молоко: { Обычное: 1, Овсяное: 0 } } };
    expect(reports).toEqual([{ modifiers: start, isModifiersValid: true }]);
    await tap('Овсяное');
    await tap('Сироп');
    expect(chosen()).toEqual(['Овсяное']);
    // Each report holds the whole selection: the second still has Овсяное from the first tap.
    // Exactly two after the start also shows that a tap is reported once.
    expect(reports.slice(1).map(({ modifiers }) => modifiers)).toEqual([
      { ...start, groups: { Молоко: { Обычное: 0, Овсяное: 1 } } },
      { single: { Сироп: 1 }, groups: { Молоко: { Обычное: 0, Овсяное: 1 } } },
    ]);
  });

  it('says which group keeps the product from being ordered, and offers no more than it takes', async () => {
    // Two of three cannot be settled by a default, so the group starts out as missing.
    const two = { minAmount: 2, maxAmount: 2 };
    const groups = [group('Вкус', two, 'Малина', 'Пломбир', 'Кофе')];
    const { host, reports, option, tap } = await show({ id: 'ice', modifiers: { single: [], groups } });
    expect(host.querySelector('.missing')!.textContent).toBe('выберите 2 из 3');
    await tap('Малина');
    expect(reports.at(-1)!.isModifiersValid).toBe(false);
    await tap('Кофе');
    expect(reports.at(-1)!.isModifiersValid).toBe(true);
    expect(host.querySelector('.missing')).toBeNull();
    // With 1 + 1 = 2 the group is full. The row not taken is disabled, while a chosen one stays
    // enabled so that it can be taken back.
    expect([option('Пломбир').disabled, option('Кофе').disabled]).toEqual([true, false]);
  });

  it('lets go of a choice that nobody needs', async () => {
    // With a minimum of 0 nothing is chosen at first, and the second tap on the same row sets its
    // count to 0 again.
    const groups = [group('Сахар', { minAmount: 0, maxAmount: 1 }, 'Белый', 'Тростниковый')];
    const { tap, chosen } = await show({ id: 'tea', modifiers: { single: [], groups } });
    await tap('Белый');
    expect(chosen()).toEqual(['Белый']);
    await tap('Белый');
    expect(chosen()).toEqual([]);
  });

  it('keeps what is being chosen while the cart is priced', async () => {
    const cart = { products: { latte: { modifiers: { groups: { Молоко: { Обычное: 1 } } } } } };
    // Each call passes a new top-level object, so the second one is a change of the cart state
    // even though its content is the same.
    const price = () => TestBed.inject(OrderCartStateService).setCart({ ...cart } as unknown as LocalCart);
    price();
    const { tap, chosen, change } = await show(latte);
    await tap('Овсяное');
    // The cart still says Обычное. If its change made the starting selection be worked out again,
    // the tap on Овсяное would be lost.
    price();
    await change(latte);
    expect(chosen()).toEqual(['Овсяное']);
  });

  it('opens a part of a combo as the cart has it, and another dish in its place anew', async () => {
    // The cart keeps the part under the combo's id and then the group's id, together with the id
    // of the dish that was chosen.
    const kit = { groups: { drink: { id: 'latte', modifiers: { groups: { Молоко: { Овсяное: 1 } } } } } };
    TestBed.inject(OrderCartStateService).setCart({ products: { lunch: { kit } } } as unknown as LocalCart);
    const inputs = { isFromKit: true, comboProductId: 'lunch', groupId: 'drink' };
    expect((await show(latte, inputs)).chosen()).toEqual(['Овсяное']);
    // The group and the modifiers are the same, but the dish id differs from the one in the cart,
    // so the saved Овсяное is not used and the default comes back.
    expect((await show({ ...latte, id: 'raf' }, inputs)).chosen()).toEqual(['Обычное']);
  });
});
