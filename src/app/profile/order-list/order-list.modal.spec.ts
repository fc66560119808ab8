/*
 * Opens the sheet of past orders over a faked API and reads its cards as plain text. One list
 * serves both tests: four of its records are deliveries and one was picked up, so each test also
 * shows that the other kind is left out. The first test goes on to tap a card and looks at what
 * the closing sheet hands back.
 */
import { TestBed } from '@angular/core/testing';
import { inputBinding } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { OrderListModal } from './order-list.modal';

const base = { date: '2024-03-05 12:00:00', items: ['Суп'], payment_amount: 1250, status: 2 };
/**
 * The records differ in what may be missing: codes, bonuses, a readable date, an order id. The
 * kind comes both as a number and as a word.
 */
const list = [
  { ...base, id: 'fetched', order_type: 20, order_id: '3' },
  {
    ...base,
    id: 'brought',
    order_type: 10,
    order_id: '1',
    order_code: '17',
    external_order_code: 'А-17',
    write_on_bonus: 12,
    items: ['Суп', 'Хлеб', 'Чай', 'Мёд', 'Сыр'],
  },
  { ...base, id: 'cancelled', order_type: 10, order_id: '2', status: 3, status_name: 'Отменён' },
  { ...base, id: 'early', date: 'вчера', order_type: 10, order_id: '', write_on_bonus: 0 },
  { ...base, id: 'text', order_type: 'delivery' },
];

async function open(isDelivery: boolean) {
  const closeModal = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      { provide: ApiService, useValue: { purchaseList: async () => ({ list }) } },
      { provide: NavigationService, useValue: { closeModal } },
    ],
  });
  const sheet = TestBed.createComponent(OrderListModal, {
    bindings: [inputBinding('isDelivery', () => isDelivery)],
  });
  // The cards appear only after the list has been fetched and rendered, so this asks again until
  // there is one. A list without a match would run into the timeout.
  await vi.waitUntil(async () => {
    await sheet.whenStable();
    return (sheet.nativeElement as HTMLElement).querySelector('button.order');
  });
  const cards = [...(sheet.nativeElement as HTMLElement).querySelectorAll<HTMLElement>('button.order')];
  // Whitespace from the template shrinks to single spaces; where there is none between two
  // elements, their texts touch, as in "Суп2. Хлеб".
  const shown = cards.map(({ textContent }) => textContent.replace(/\s+/g, ' ').trim());
  return { cards, shown, closeModal };
}

it('offers the past orders of one kind, and hands back the one that is tapped', async () => {
  const { cards, shown, closeModal } = await open(true);
  // The first card prefers the external code А-17 to 17 and cuts five items down to three. The
  // third has no date, since "вчера" cannot be read as one.
  expect(shown).toEqual([
    '05.03.2024+12 бонусов Заказ №А-17 1. Суп2. Хлеб3. Чай...Доставлено1 250 ₽',
    '05.03.2024 Заказ № 1. СупОтменён1 250 ₽',
    '1. СупПокупка совершена1 250 ₽',
    '05.03.20241. СупПокупка совершена1 250 ₽',
  ]);
  cards[0].click();
  // The record came in with order_type 10 and goes out with the word.
  expect(closeModal).toHaveBeenCalledWith(expect.objectContaining({ id: 'brought', order_type: 'delivery' }));
});

it('offers those that the customer has fetched himself apart', async () => {
  expect((await open(false)).shown).toEqual(['05.03.2024 Заказ № 1. СупДоставлено1 250 ₽']);
});
