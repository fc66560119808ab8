/*
 * Checks the default card by its visible texts and by the navigation calls that its buttons make.
 * A helper renders the card with given block settings, customer data and organisation, and returns
 * the texts, a way to tap a button by its name and the mocked navigation. The tests cover the
 * balance, the guest's login, the choice of code and the organisations with a different way to the
 * code.
 */
import { inputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { cardProviders } from '../../../testing/card-providers';
import { organizationIds } from '../../core/org/organization-ids';
import type { MainPageBlock, MainPageData } from '../../state/main-page/main-page.records';
import { DefaultCardBlock } from './default-card.block';

async function showCard(
  params: MainPageBlock['params'],
  customer: Partial<MainPageData> = {},
  organizationId = '',
) {
  const navigation = {
    openLoginModal: vi.fn(),
    openOrderCodeModal: vi.fn(),
    openOrderCodeTypePage: vi.fn(),
    profileView: vi.fn(),
    purchaseList: vi.fn(),
  };
  TestBed.configureTestingModule({ providers: cardProviders(organizationId, navigation) });
  // In floating point this sum is 640.3000000000001, so the expected "640.3" proves that the
  // amount is rounded for display.
  const card = {
    balance_total: 0,
    balance_accumulated: 640.1 + 0.2,
    balance_action: 100,
    balance_present: 50,
  };
  // The customer's fields come last, so a test can override a default such as isLoggedIn.
  const data = { success: true, blocks: [], logo: null, isLoggedIn: true, phone: '12345', card, ...customer };
  const fixture = TestBed.createComponent(DefaultCardBlock, {
    bindings: [inputBinding('data', () => data), inputBinding('block', () => ({ type: 'balance', params }))],
  });
  await fixture.whenStable();
  const host = fixture.nativeElement as HTMLElement;
  // Collected once after rendering has settled; buttons that appear later are not in the list.
  const buttons = [...host.querySelectorAll('button')];
  // Matches the whole trimmed text and throws when no button has it, so a missing button fails the
  // test.
  const tap = (name: string) => buttons.find((button) => button.textContent.trim() === name)!.click();
  return {
    text: [...host.querySelectorAll('p, .total')].map((line) => line.textContent.trim()),
    tap,
    navigation,
    buttons,
  };
}

it('shows the balance alone or with what it is made of, and leads to the purchases', async () => {
  const simple = await showCard({});
  expect(simple.text).toEqual(['Баланс:', '0', '12345']);
  simple.tap('0');
  expect(simple.navigation.purchaseList).toHaveBeenCalled();

  // TestBed cannot be configured again once it has created a component, so it is reset before the
  // second card.
  TestBed.resetTestingModule();
  const detailed = await showCard({ balance_detailed: true });
  expect(detailed.text).toEqual([
    'Баланс по карте: 12345',
    '0',
    'Накоплено: 640.3',
    'Акции: 100',
    'Подарки: 50',
  ]);
});

it('offers a guest nothing but the login', async () => {
  const params = { balance_generate_code: true, balance_card_payment_code: true };
  // Both kinds of code are switched on, so the single button shows that being logged out outweighs
  // the settings.
  const { tap, navigation, buttons } = await showCard(params, { isLoggedIn: false });
  expect(buttons.length).toBe(1);
  tap('Войти');
  expect(navigation.openLoginModal).toHaveBeenCalled();
});

// The columns are the button, the two settings and the expected preselection. With both settings
// on, the card has a button for each kind, and the payment one alone passes true.
it.each([
  ['Показать код', true, false, undefined],
  ['Код для оплаты на кассе', false, true, undefined],
  ['Показать код', true, true, undefined],
  ['Оплатить картой', true, true, true],
])('%s: opens the code that it names', async (name, common, card, cardPaymentSelected) => {
  const params = { balance_generate_code: common, balance_card_payment_code: card };
  const { tap, navigation } = await showCard(params);
  tap(name);
  // An undefined property counts as equal to an absent one here. The code types are expected to be
  // 0 because the block gives none.
  expect(navigation.openOrderCodeModal).toHaveBeenCalledWith({
    cardPaymentEnabled: card,
    commonCodeEnabled: common,
    cardPaymentSelected,
    codeTypeCommon: 0,
    codeTypePayment: 0,
  });
});

it.each([
  ['ketto', 'openOrderCodeTypePage'],
  ['tulvessa', 'openOrderCodeTypePage'],
  ['vaskeline', 'profileView'],
] as const)('leads customers of %s to their code by another way', async (client, way) => {
  // The settings are the same for the three clients, so the organisation id alone decides the way.
  const { tap, navigation } = await showCard({ balance_generate_code: true }, {}, organizationIds[client][0]);
  tap('Показать код');
  expect(navigation[way]).toHaveBeenCalledTimes(1);
  // Rules out that the usual code window opens in addition to the other way.
  expect(navigation.openOrderCodeModal).not.toHaveBeenCalled();
});
