/*
 * Draws brands' cards in a test module and checks their texts, their buttons and where these lead.
 * The setting up is done by drawCard: it finds the demo organisation for a getter, fetches the
 * card from brandCards, draws it for a guest and hands back a function that draws it again for a
 * customer. The first tests run over the keys of brandCards, so a new entry is covered without a
 * change here, while the later ones name single brands. Navigation is a set of mocks made anew for
 * each card, so counts of calls start at zero.
 */
import { WritableSignal, inputBinding, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { clientOrganizations } from '../../../demo-backend/organizations/clients.ts';
import { cardProviders } from '../../testing/card-providers';
import type { ClientName } from '../core/org/organization-ids';
import { AppWidthService } from '../core/platform/app-width.service';
import { StyleStateService } from '../core/style/style-state.service';
import { type MainPageData, readMainPage } from '../state/main-page/main-page.records';
import { ClientGetter, brandCards } from './brand-cards';
import type { CardBlockBase } from './card-block.base';

/**
 * Cuts "is" off the getter and lowers the next letter, so isPomveryKz looks for the client
 * pomveryKz. Without a demo organisation of that client the result is undefined, and drawCard
 * fails when it reads the id.
 */
const organizationOf = (getter: string) => {
  const client = `${getter[2].toLowerCase()}${getter.slice(3)}` as ClientName;
  return clientOrganizations.find((organization) => organization.client === client)!;
};

/**
 * Can configure a test module only once: a second card in the same test needs
 * TestBed.resetTestingModule() before it, because a module that has made a component takes no more
 * providers.
 */
async function drawCard(getter: string) {
  const navigation = {
    openLoginModal: vi.fn(),
    openOrderCodeModal: vi.fn(),
    openOrderCodeTypePage: vi.fn(),
    profileView: vi.fn(),
    purchaseList: vi.fn(),
  };
  const organization = organizationOf(getter);
  TestBed.configureTestingModule({ providers: cardProviders(organization.id, navigation) });
  const component = await brandCards[getter as ClientGetter]!();
  const data = signal<MainPageData>({ ...readMainPage({}), logo: null, isLoggedIn: false });
  // The signal itself is bound, so a later data.set reaches the input of the same component.
  const fixture = TestBed.createComponent<CardBlockBase>(component, {
    bindings: [inputBinding('data', data), inputBinding('block', () => ({ type: 'balance' }))],
  });
  const host = fixture.nativeElement as HTMLElement;
  await fixture.whenStable();
  const show = async (customer: Partial<MainPageData>) => {
    // Starts from an empty main page, so nothing of the customer drawn before is left. What the
    // caller gives comes last and can undo the login, as isLoggedIn: false does.
    data.set({ ...readMainPage({}), logo: null, isLoggedIn: true, ...customer });
    await fixture.whenStable();
    // The text of a style element would count as text of the card, so it is left out. The parts
    // are joined without a gap, which is why labels and values run together in the expected texts.
    return [...host.querySelectorAll(':scope > :not(style)')].map((part) => part.textContent).join('');
  };
  return { host, show, navigation, groups: organization.groups, card: fixture.componentInstance };
}

/**
 * Gives each balance the same sum, so that it appears whichever of them a brand shows.
 */
const balances = (sum: number) => ({
  balance_total: sum,
  balance_accumulated: sum,
  balance_action: sum,
  balance_present: sum,
});

/**
 * Goes down into nested tables and lists their leaves as texts: { a: 'x', b: ['y', 2] } gives x, y
 * and 2.
 */
const textsIn = (table: unknown): string[] =>
  typeof table === 'object' && table ? Object.values(table).flatMap(textsIn) : [String(table)];

describe.each(Object.keys(brandCards))('card of %s', (getter) => {
  it('shows all its texts, and every balance, 0 too', async () => {
    const { show, groups, card } = await drawCard(getter);
    // Texts meant for guests alone are found only in this drawing, so it is collected along with
    // those of customers.
    const shown = [await show({ isLoggedIn: false })];
    for (const group of [...groups, 'Особый гость']) {
      // Russian has different word forms after 1, 2 and 5, so a text for each form gets its turn.
      // The empty name brings out what a card says to a customer without one.
      for (const [name, sum] of [
        ['', 1],
        ['Анна', 2],
        ['Анна', 5],
      ] as const)
        shown.push(await show({ name, group, card: balances(sum) }));
    }
    // The base class knows no langData, hence the cast; a card without it has nothing to look for
    // here. The line breaks between the drawings keep the end of one and the start of the next
    // from passing for a text.
    for (const text of textsIn((card as { langData?: unknown }).langData ?? {}))
      expect(shown.join('\n')).toContain(text);
    // Zeros count only when no other digit touches them, so 790 or 10 doesn't pass. Two balances
    // may run together as 00, which does.
    expect(await show({ card: balances(0) })).toMatch(/(^|\D)0+($|\D)/);
  });

  it('takes what the backend says is null for missing', async () => {
    const { show } = await drawCard(getter);
    // The customer of whom nothing is known is the measure for the nulls below. A plus sign would
    // be left over if plusPhone were given no digits.
    const missing = await show({});
    // Who came by e-mail has no phone.
    expect(missing).not.toContain('+');
    // The types don't allow these nulls, hence the cast. The base class turns the first three into
    // empty texts, but hands card on as it is, so a card has to cope with a null there itself.
    const unknown = { name: null, phone: null, group: null, card: null };
    expect(await show(unknown as unknown as Partial<MainPageData>)).toBe(missing);
  });

  it('is made of buttons with names, and lets a guest log in wherever he taps', async () => {
    const { host, show, navigation } = await drawCard(getter);
    // Kept in an array, because the drawing for a customer may take these buttons off the page,
    // and their names are checked after it too.
    const guestButtons = [...host.querySelectorAll('button')];
    const invitation = host.querySelector('button')!;
    // An invitation may be a picture without words, so either a text or a background is enough.
    expect(invitation.textContent.trim() + invitation.style.backgroundImage).not.toBe('');
    // Taps an element inside the button where there is one, so the click has to bubble up. The
    // count below then shows that each tap asked for the login exactly once.
    for (const button of guestButtons) (button.querySelector<HTMLElement>(':last-child') ?? button).click();
    expect(navigation.openLoginModal).toHaveBeenCalledTimes(guestButtons.length);
    await show({ name: 'Анна', phone: '12345', group: 'Друг', card: balances(1) });
    for (const button of [...guestButtons, ...host.querySelectorAll('button')]) {
      // A label wins over the text even when it is empty, so an empty one fails here.
      expect(button.ariaLabel ?? button.textContent.trim()).not.toBe('');
      // HTML allows no button within a button, and a tap on the inner one would set off both.
      expect(button.querySelector('button')).toBeNull();
    }
  });
});

// Each row holds a getter, what is known of the customer and the whole text of the card. Case and
// blanks in the groups matter: "Gold" brings 7% on the card of isTobrek and "gold" doesn't, so
// they mustn't be tidied up. Sums are rounded on the way: 100.1 and 50.2 make 150.3 for
// isBastiloy.
it.each([
  ['isKetto', { group: ' Часть семьи 15%' }, 'статусЧасть семьикэшбэк15%бонусы790'],
  // Without its blank it is no group that the brand knows.
  ['isKetto', { group: 'Друг 7%' }, 'статусДруг 7%кэшбэкбонусы790'],
  ['isQuennivar', { phone: '12345', group: 'Друг' }, 'Профиль: 12345Статус: ДругБаланс:790 ₽'],
  ['isMiravelle', { name: 'Анна', phone: '12345' }, '790 балловАнна12345'],
  ['isNebrisk', { group: 'ЗОЛОТО' }, 'ПрофильБаланс бонусов790Статус картызолото'],
  [
    'isBastiloy',
    {
      name: 'Анна',
      group: 'Друг',
      card: {
        balance_accumulated: 100.1,
        balance_present: 50.2,
        balance_action: 7,
        next_expire: { balance: '50.00', expire_at: '2025-12-30T12:00:00Z' },
      },
    },
    'Статус:АннаДруг50 бонусов сгорит 30.12.2025150.3бонусы7фишки',
  ],
  ['isSaldivo', { group: 'Друг' }, 'Статус: ДругБонусы: 790'],
  [
    'isGantermolo',
    { group: 'Друг', card: { balance_present: 0.1, balance_accumulated: 0.2, balance_action: 899 } },
    'СтатусДругБаланс0.3 показать карту Мои подаркиЗабрать1',
  ],
  ['isGantermolo', { card: { balance_action: 449 } }, 'СтатусБаланс показать карту Мои подаркиЗабрать0'],
  ['isGantermolo', { card: { balance_action: 0 } }, 'СтатусБаланс показать карту '],
  ['isHestungo', { card: { balance_present: 120, balance_accumulated: 80, balance_action: 7 } }, '7200'],
  ['isFenwirra', { phone: '12345', group: 'Друг' }, '12345790БонусыДругСтатус'],
  [
    'isTremaldo',
    { group: 'SILVER CARD PLUS' },
    'Баланс бонусов790Статус картыSilver CARDВаши звездыПодробнее',
  ],
  ['isTremaldo', { group: 'GOLD' }, 'Баланс бонусов790Статус картыВаши звездыПодробнее'],
  ['isTessvane', { name: '<b onclick="alert()">Анна</b>', phone: '12345' }, '790БОНУСОВАнна12345'],
  ['isTessvane', { name: '', phone: '12345' }, '790БОНУСОВне указано12345'],
  ['isPomvery', { phone: '12345', group: 'GOLD' }, '12345Баланс бонусов790Статус картыgold'],
  [
    'isKorvedun',
    { group: 'Дисконт 10%' },
    'Программа лояльностиресторанов «Корведун»Баланс:790Скидка10%Показать кодПрофиль',
  ],
  [
    'isKorvedun',
    { group: 'Дисконт 25%(Персонал)' },
    'Программа лояльностиресторанов «Корведун»Баланс:790Скидка25%Показать кодПрофиль',
  ],
  [
    'isKorvedun',
    { group: 'Персонал' },
    'Программа лояльностиресторанов «Корведун»Баланс:790КартаПерсоналСкидка25%Показать кодПрофиль',
  ],
  ['isKorvedun', { group: '' }, 'Программа лояльностиресторанов «Корведун»Баланс:790Показать кодПрофиль'],
  ['isSylquen', { group: 'Скидка 10%', phone: '12345' }, 'Баланс790Карта10%12345'],
  ['isSylquen', { group: 'Карта 5%', phone: '12345' }, 'Баланс790Карта12345'],
  [
    'isMorqilla',
    { group: '5% Серебро', phone: '79001112233' },
    '•••• 2233СтатусСеребро5%БонусыНакопленныеПодарочные',
  ],
  ['isMorqilla', { group: 'Почётный гость' }, '•••• СтатусПочётный гостьБонусыНакопленныеПодарочные'],
  ['isRibellon', { group: '5%' }, '5% 790'],
  ['isRibellon', { group: 'Легенда' }, '790Легенда'],
  ['isRibellonPyrelle', { group: '5%' }, '7905%'],
  ['isDelmarsk', { name: 'Анна' }, 'Вкусно каждый деньПривет,\nАнна!Баланс баллов790 балловМой статус'],
  [
    'isDruvo',
    { group: 'Энсин 3%' },
    'СтатусЭнсин3%от 0 покупокЛейтенант5%от 4 до 12 покупок\nза 90 днейБонусы790',
  ],
  ['isDruvo', { group: 'Энсин 3% ' }, 'СтатусБонусы790'],
  [
    'isQuillaro',
    { group: 'VIP', card: balances(0) },
    'СтатусVIPБонусы00 - накопленные,0 - подарочные,0 - акционные',
  ],
  ['isElmstrova', { name: '', group: 'Друг' }, ',\nМожет кофе?790 БДруг'],
  ['isBrisvelta', { group: 'Друг' }, 'Бонусы790СтатусДруг'],
  ['isBrisvelta', { group: undefined, card: undefined }, 'БонусыСтатус'],
  ['isBrenlowe', { group: '2% Карта' }, 'Карта любимого гостяБонусы790Статус2% Карта3% Карта\n6-10 визитов'],
  ['isBrenlowe', { group: '' }, 'Карта любимого гостяБонусы790Статус'],
  ['isOsterlane', { group: 'Стандартная 5%' }, 'Бонусы790Стандартная5%'],
  ['isOsterlane', { group: 'стандартная 5%' }, 'Бонусы790'],
  ['isTobrek', { group: 'Gold' }, 'Gold 7% кешбэк790 подробнее о статусе '],
  ['isTobrek', { group: 'gold' }, 'gold 790 подробнее о статусе '],
  ['isCrandelo', { group: 'Близкий друг - 7%' }, 'Бонусы:790Статус:Близкий\u00a0друг - 7%'],
  // Breaks at its hyphen alone.
  [
    'isTrelisko',
    { name: 'Константин-Александр', group: 'Друг' },
    '790БонусыДругСтатусКонстантин-АлександрИмя',
  ],
  ['isMorvetta', { group: 'Карта 7%' }, 'Бонусы790Статус7%'],
  ['isMorvetta', { group: 'Карта 5%' }, 'Бонусы790СтатусКарта 5%'],
  [
    'isIvrandt',
    { group: 'Карта 7%' },
    '790Накопленные бонусыКарта 7%Текущий статусКарта 10%Следующий статус (от 200000 руб)',
  ],
  ['isIvrandt', { group: 'Карта 10%' }, '790Накопленные бонусыКарта 10%Текущий статус'],
])('%s shows %o in its own way', async (getter, customer, expected) => {
  const { show } = await drawCard(getter);
  // A row's own card replaces this one whole, not balance by balance. With balance_action: 449
  // alone, isGantermolo therefore has no 790 after its label for the balance.
  expect(await show({ card: { balance_total: 790 }, ...(customer as Partial<MainPageData>) })).toBe(expected);
});

// The columns are the group, then its text on the first brand's card and on the second's. Empty
// texts mean that the card leaves the group out, as both do for 30%.
it.each([
  ['Стандартная группа 10%', 'Статус: Карта 10%', 'Статус:Карта 10%'],
  ['7%', 'Карта 7%', 'Карта7%'],
  ['Дисконт 10%', 'Скидка 10%', 'Скидка10%'],
  ['Дисконт 20%', 'Скидка 20%', 'Карта20%'],
  ['Дисконт 30%', '', ''],
])('names the group "%s" as each of two sister brands does', async (group, ofQuorvane, ofTulvessa) => {
  const quorvane = await drawCard('isQuorvane');
  expect(await quorvane.show({ group })).toBe(`Карта бонусовСм.примерыПрофиль: Баланс: ${ofQuorvane}`);
  TestBed.resetTestingModule();
  const tulvessa = await drawCard('isTulvessa');
  expect(await tulvessa.show({ group })).toBe(`Профиль:${ofTulvessa}Статус:Карта 3%Бонусы:Показать код`);
});

it('lets a guest log in before he sees orders, and leads a customer there', async () => {
  const { host, show, navigation } = await drawCard('isFaroquest');
  // Looks for the button at each tap, since the drawing in between may have put another in its
  // place.
  const tapOrders = () =>
    [...host.querySelectorAll('button')].find((button) => button.textContent.includes('Мои заказы'))!.click();
  tapOrders();
  expect(navigation.openLoginModal).toHaveBeenCalledTimes(1);
  expect(navigation.purchaseList).not.toHaveBeenCalled();
  // Now the customer is logged in, and the same tap has to lead to the orders.
  await show({});
  tapOrders();
  expect(navigation.purchaseList).toHaveBeenCalledTimes(1);
});

it.each([
  ['isNebrisk', ['profile', 'profile', 'profile', 'code']],
  ['isVaskeline', ['profile']],
  ['isDelmarsk', ['code']],
  ['isVarnisk', ['profile']],
  ['isGrenvoll', ['profile', 'profile', 'code']],
  ['isTobrek', ['profile']],
  ['isPellwyn', ['profile', 'profile', 'code']],
  ['isIvrandt', ['code', 'profile', 'profile']],
  ['isPelvorand', ['profile', 'code']],
])('leads from the parts of the card of %s to %j', async (getter, places) => {
  const { host, show, navigation } = await drawCard(getter);
  await show({});
  // Both mocks write into one list, which keeps the order of the taps across them; their own
  // counts would not.
  const led: string[] = [];
  navigation.profileView.mockImplementation(() => led.push('profile'));
  // Brands that showPaymentCode sends to openOrderCodeTypePage, such as isKetto, would leave no
  // entry here. For isVaskeline it calls the profile instead.
  navigation.openOrderCodeModal.mockImplementation(() => led.push('code'));
  for (const button of host.querySelectorAll('button')) button.click();
  expect(led).toEqual(places);
});

it('colours a card by the exact name of the group', async () => {
  const { host, show } = await drawCard('isVendimar');
  // Reads the colour from the outermost zone of the face, and afresh each time, since it changes
  // with the group.
  const ground = () => host.querySelector<HTMLElement>('.face > .zone')!.style.getPropertyValue('--ground');
  await show({ group: 'VIP Золотая карта' });
  expect(ground()).toContain('#867400');
  await show({ group: 'vip золотая карта' });
  expect(ground()).toContain('#134a2a');
});

it('fits its pictures to the app, with a margin of its own where the organisation sets none', async () => {
  const { card } = await drawCard('isMiravelle');
  // At a width of 370 the picture of 400 by 240 is 222 high. It is asked for at twice that, which
  // is the 444 in the address.
  expect(card.$cardStyle().balance_block).toEqual({
    'background-image': expect.stringMatching(
      /^url\("\/images\/0x444\/\/brand\/.+400x240\.svg"\)$/,
    ) as string,
    height: `${(240 * 370) / 400}px`,
  });
  // No drawing is awaited from here on: the style is computed from signals and is up to date when
  // it is next read.
  TestBed.inject(StyleStateService).setStyle({ blockBalanceHorizontalMargin: 15 });
  expect(card.$cardStyle().balance_block.height).toBe(`${(240 * 360) / 400}px`);
  (TestBed.inject(AppWidthService).$width as WritableSignal<number>).set(800);
  // The width is 800 less a margin of 15 on both sides, 770, which makes the height 462.
  expect(card.$cardStyle().balance_block.height).toBe(`${(240 * 770) / 400}px`);
});
