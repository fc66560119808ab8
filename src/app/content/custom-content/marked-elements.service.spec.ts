/*
 * Clicks on small pieces of markup and compares what the service then does with an expected list
 * of steps. The stubs for navigation, actions, routes and taxis write into one shared array, as do
 * the callbacks of the place, so both the calls and their order are checked. Link handling and the
 * chosen brand come from the injector without a stub, so they take part as they are. The array is
 * renewed before each test.
 */
import { TestBed } from '@angular/core/testing';
import { NavigationService } from '../../core/navigation/navigation.service';
import { PlatformService } from '../../core/platform/platform.service';
import { NavigationActionService } from '../../page/navigation-action/navigation-action.service';
import { OrderSalePointStateService } from '../../state/order-sale-point/order-sale-point-state.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';
import { CustomContentService } from './custom-content.service';
import { MarkedElementsService, type TextPlace } from './marked-elements.service';

/**
 * Serves as a class name in the markup and as the address expected from it.
 */
const menu = 'https://cafe.example/menu.pdf';

describe('MarkedElementsService', () => {
  let steps: unknown[];
  const text = document.createElement('div');
  const place: TextPlace = {
    point: { latitude: 55.7, longitude: 37.6 },
    // Written as the backend does. The service strips the braces and splits at the comma, which
    // leaves juicy and rolls.
    getBrandIds: async () => '{juicy,rolls}',
    shopTitle: 'Каталог',
    menuTitle: 'Меню',
    parentMarks: ['order-delivery', 'menu'],
    // Recorded like the stubs, which shows that the text is taken away before the page opens and
    // not after it.
    leave: async () => steps.push('leave'),
    ownMarks: { 'close-window': () => steps.push('close') },
  };
  // Makes a stub that records its name followed by its arguments, so `externalUrl(x)` leaves
  // ['link', x]. It reads `steps` when it is called, so it also fills an array that was assigned
  // later.
  const step =
    (name: string) =>
    async (...values: unknown[]) =>
      steps.push([name, ...values]);

  beforeEach(() => {
    steps = [];
    TestBed.configureTestingModule({
      providers: [
        {
          provide: CustomContentService,
          useValue: { openRoute: step('route'), openOrderTaxi: step('taxi') },
        },
        { provide: NavigationActionService, useValue: { doAction: step('action') } },
        { provide: NavigationService, useValue: { externalUrl: step('link'), forward: step('page') } },
        { provide: PlatformService, useValue: { isIos: false } },
        {
          provide: ShopSettingsStateService,
          useValue: { getShowCaseIdByBrandId: (id: string) => `${id}-menu` },
        },
      ],
    });
  });

  /** Taps what carries the mark `data-tap`. */
  async function tap(html: string, times = 1): Promise<unknown[]> {
    text.innerHTML = html;
    const markedElementsService = TestBed.inject(MarkedElementsService);
    const taps: Promise<void>[] = [];
    // Assigning `onclick` replaces the handler of an earlier tap. With added listeners this shared
    // element would react several times to one click.
    text.onclick = (event) => taps.push(markedElementsService.onClick(event, place));
    // The clicks follow each other without a pause, so a second one arrives while the first is
    // still waiting for its brands.
    for (let i = 0; i < times; i++) text.querySelector<HTMLElement>('[data-tap]')!.click();
    await Promise.all(taps);
    return steps;
  }

  // Each row holds a name, the markup and the expected steps. For the icon in a button, the icon's
  // own third class is "large" and no address, so the parent's third class is taken. In the row
  // with the paragraph neither third class is an address, so no menu action exists and the link is
  // followed.
  it.each<[string, string, unknown[]]>([
    [
      'opens a link outside',
      '<a href="https://cafe.example/"><b data-tap>Сайт</b></a>',
      [['link', 'https://cafe.example/']],
    ],
    ['opens nothing by an address that runs a script', '<a data-tap href="javascript:alert(1)">Сайт</a>', []],
    ['leads a link without an address nowhere', '<a data-tap href="#">Наверх</a>', []],
    [
      'makes way for a page of the app',
      '<a data-tap href="#/shop/cart">В корзину</a>',
      ['leave', ['page', '/shop/cart']],
    ],
    [
      'opens the menu that the third class names, and not the link as well',
      `<a data-tap class="button menu ${menu}" href="https://cafe.example/">Меню</a>`,
      [['action', { action: 'url_internal', action_param: menu, title: 'Меню' }]],
    ],
    [
      'takes an icon for the button that it belongs to, where this is wanted',
      `<i class="button menu ${menu}"><i data-tap class="icon icon-book large"></i></i>`,
      [['action', { action: 'url_internal', action_param: menu, title: 'Меню' }]],
    ],
    [
      'follows the link of a menu that has no other address',
      '<p class="text large wide"><a data-tap class="menu" href="https://cafe.example/">Меню</a></p>',
      [['link', 'https://cafe.example/']],
    ],
    ['and elsewhere not', '<i class="booking"><i data-tap class="icon"></i></i>', []],
    [
      'does all that an element asks for, also what only this screen knows',
      '<i data-tap class="booking route yandex-taxi close-window"></i>',
      [
        ['action', { action: 'signup', action_param: '' }],
        ['route', false, 55.7, 37.6],
        ['taxi', place.point],
        'close',
      ],
    ],
  ])('%s', async (_, html, expected) => {
    expect(await tap(html)).toEqual(expected);
  });

  it('runs one of the marks that only one organisation knows, and still opens links', async () => {
    const markedElementsService = TestBed.inject(MarkedElementsService);
    const marks = { 'earn-bonuses': () => steps.push('earn'), 'invite-friend': () => steps.push('invite') };
    // The element names invite-friend first, yet earn-bonuses is expected: the order of `marks`
    // decides, not that of the classes.
    text.innerHTML = '<i class="invite-friend earn-bonuses"></i><a href="https://cafe.example/">Сайт</a>';
    text.onclick = (event) => void markedElementsService.onOwnClick(event, marks);
    for (const part of text.children) (part as HTMLElement).click();
    // Nothing is awaited before this check, so both clicks must have left their steps while they
    // were being dispatched.
    expect(steps).toEqual(['earn', ['link', 'https://cafe.example/']]);
  });

  it('orders from the place itself: dishes of a brand that is cooked there, once, and nothing besides', async () => {
    const shop = (action_param: string) => ['action', { action: 'shop', action_param, title: 'Каталог' }];
    // Two taps leave one order, because the second finds the first still running. The booking mark
    // on the same element is ignored, since ordering returns before other marks are looked at. No
    // brand is chosen yet, so the first of the two, juicy, is taken.
    expect(await tap('<i data-tap class="order-delivery booking"></i>', 2)).toEqual([
      'leave',
      shop('juicy-menu'),
    ]);

    steps = [];
    // Now the chosen brand is among those cooked there and wins over the first one. That this
    // order starts at all shows that the lock of the previous one was released.
    TestBed.inject(OrderSalePointStateService).setBrandId('rolls');
    expect(await tap('<i data-tap class="order-delivery"></i>')).toEqual(['leave', shop('rolls-menu')]);
  });
});
