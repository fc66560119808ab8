/*
 * Drives the gift page through its fields and buttons, with the real gift, contact and phone
 * services behind it and only the API, the dialogs, the navigation and the device plugins
 * replaced. A test sets what the backend will answer, types or clicks, lets the page settle and
 * then looks at the page and at the calls made. The helpers share the page and the way of
 * settling, which are set anew before each test. The last test swaps in another way of settling,
 * because it runs on fake timers.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, throwError } from 'rxjs';
import { MemoryPreferences } from '../../../testing/memory-preferences';
import { ApiService } from '../../core/api/api.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { ContactsPlugin } from '../../core/platform/contacts.plugin';
import { russia } from '../../core/phone/phone-text';
import { PreferencesPlugin } from '../../core/platform/preferences.plugin';
import { ValidateService } from '../../core/validation/validate.service';
import { ContactsService } from './contacts.service';
import { PresentBonusPage } from './present-bonus.page';

describe('the bonus gift', () => {
  const api = {
    buyerInfo: vi.fn(),
    currentBuyer: vi.fn(),
    // A plain function, as no test changes its answer, and so the reset of the mocks doesn't touch
    // it.
    mainPage: async () => ({}),
    referralInfo: vi.fn(),
    maxBonusForPresent: vi.fn(),
    presentBonus: vi.fn(),
  };
  const alert = { alert: vi.fn(), confirm: vi.fn(), error: vi.fn() };
  const navigation = { main: vi.fn() };
  const contacts = [
    { name: { display: 'Вера' }, phones: [{ number: '+7 900 222-33-44' }] },
    { name: { display: 'Олег' }, phones: [{ number: '+7 900 555-66-77' }] },
  ];
  let page: HTMLElement;
  // Replaceable, because the usual one waits for a real timer.
  let settle: () => Promise<unknown>;

  const field = (label: string) => page.querySelector<HTMLInputElement>(`input[aria-label="${label}"]`)!;
  const amount = () => page.querySelector<HTMLInputElement>('.amount input')!;
  // Searches the page afresh at each call, since buttons come and go. Despite the exclamation mark
  // it gives undefined when there is no such button, and some tests expect just that.
  const button = (name: string) =>
    [...page.querySelectorAll('button')].find(({ textContent }) => textContent.includes(name))!;

  async function type(input: HTMLInputElement, text: string) {
    // Setting the value alone raises no event; the page hears of the text only through the input
    // event that follows.
    input.value = text;
    input.dispatchEvent(new Event('input'));
    await settle();
  }

  // Holds for all later requests until it is called again, so a test can let the balance drop in
  // the middle of a gift.
  const hasBonuses = (balance_total: number) => api.currentBuyer.mockResolvedValue({ balance_total });
  const typePhone = (text: string) => type(field('Введите имя или номер телефона'), text);

  beforeEach(async () => {
    // Has to come before the answers below, which it would otherwise wipe out.
    vi.resetAllMocks();
    api.buyerInfo.mockResolvedValue({ phone: '79001112233' });
    hasBonuses(240);
    api.referralInfo.mockResolvedValue({ is_found: true });
    api.maxBonusForPresent.mockResolvedValue({ max_bonus: 240, purchase_exists: true });
    TestBed.configureTestingModule({
      providers: [
        { provide: AlertService, useValue: alert },
        { provide: ApiService, useValue: api },
        { provide: NavigationService, useValue: navigation },
        { provide: PreferencesPlugin, useValue: new MemoryPreferences() },
        {
          provide: ContactsPlugin,
          useValue: {
            checkPermissions: async () => ({ contacts: 'granted' }),
            getContacts: async () => ({ contacts }),
          },
        },
      ],
    });
    const fixture = TestBed.createComponent(PresentBonusPage);
    page = fixture.nativeElement as HTMLElement;
    // The timer lets promises that wait on one another run through first; only then does the
    // fixture have the final state to render.
    settle = async () => {
      // Answers go through several hands.
      await new Promise((later) => setTimeout(later));
      await fixture.whenStable();
    };
    // The phone book is read asynchronously. Its first name on the page shows that the list is
    // there and that a test can begin.
    await vi.waitUntil(() => button('Вера'));
  });

  afterEach(() => void vi.useRealTimers());

  // Limited access still gives some contacts, so only a plain refusal brings up the request.
  it.each([
    ['limited', false],
    ['denied', true],
  ])('with the phone book %s the customer is asked to open it: %s', async (contacts, isAsked) => {
    // Puts the status straight into the service, without the plugin, which would say granted.
    TestBed.inject(ContactsService).contactPermissionStatus$.next({ contacts });
    await settle();
    expect(page.textContent.includes('Разрешите приложению доступ')).toBe(isAsked);
  });

  it('goes once, to the friend who stands beside the amount', async () => {
    button('Вера').click();
    await settle();
    expect(page.querySelector('label b')!.textContent).toBe('Вера');
    await type(amount(), '150');
    // Also when the answer doesn't say how many.
    api.presentBonus.mockResolvedValue({});
    button('Подарить бонусы').click();
    // No waiting between the two clicks: the second arrives while the first gift is on its way,
    // and the service turns it down.
    button('Подарить бонусы').click();
    await vi.waitFor(() => expect(navigation.main).toHaveBeenCalledOnce());
    // The number from the phone book, +7 900 222-33-44, is sent as digits with its country code.
    expect(api.presentBonus.mock.calls).toEqual([['79002223344', 150]]);
    expect(alert.alert).toHaveBeenCalledWith('Бонусы подарены', 'Подарено 150 бонусов');
  });

  it('is not sent by a second tap on a name that the button takes the place of', async () => {
    await typePhone('9002223344');
    await type(amount(), '150');
    // Takes back the typed friend, so that the names can be chosen from again.
    page.querySelector<HTMLButtonElement>('[aria-label="Выбрать другого"]')!.click();
    await settle();
    button('Олег').click();
    await settle();
    button('Подарить бонусы').click();
    expect(api.presentBonus).not.toHaveBeenCalled();
  });

  // The first three share the code 7, and an 8 in front stands for it. The last one needs the
  // second country of the list to be recognised.
  it.each([
    ['+79002223344', '79002223344'],
    ['+77011234567', '77011234567'],
    ['87011234567', '77011234567'],
    ['+375 29 123-45-67', '375291234567'],
  ])('goes, where %s is typed digit by digit, to %s', async (typed, phone) => {
    const belarus = { code: 'BY', phone_code: '375', mask: '+375 (**) ***-**-**', name: '', image_url: '' };
    TestBed.inject(ValidateService).setCountriesInfo([russia, belarus]);
    const input = field('Введите имя или номер телефона');
    // Adds to whatever the field shows by then. If the page rewrote the text between two
    // characters, the comparison below would fail.
    for (const character of typed) await type(input, input.value + character);
    expect(input.value).toBe(typed);
    await type(amount(), '150');
    button('Подарить бонусы').click();
    await vi.waitFor(() => expect(api.presentBonus).toHaveBeenCalledWith(phone, 150));
  });

  it('never goes to the giver himself', async () => {
    // Typed without the 7, while the customer's own number is known as 79001112233: the two have
    // to be compared in their whole form.
    await typePhone('9001112233');
    expect(page.textContent).toContain('Это ваш номер');
    expect(button('Подарить бонусы')).toBeUndefined();
  });

  it('waits for the answers about the very number in the field, and tests the amount with them', async () => {
    await typePhone('9002223344');
    await type(amount(), '150');
    const answers: ((answer: object) => void)[] = [];
    // Keeps each request open and collects the functions that answer them, so the test decides
    // when each number gets its limit.
    api.maxBonusForPresent.mockImplementation(() => new Promise((resolve) => answers.push(resolve)));
    await typePhone('89005556677');
    await typePhone('89005556678');
    expect(button('Подарить бонусы')).toBeUndefined();
    // This limit belongs to the number ending in 77, but the field already holds the one ending in
    // 78. A late answer to the earlier number must not bring the button back.
    answers[0]({ max_bonus: 500, purchase_exists: true });
    await settle();
    expect(button('Подарить бонусы')).toBeUndefined();
    answers[1]({ max_bonus: 100, purchase_exists: true });
    await settle();
    // The 150 was typed under the limit of 240 and doesn't fit the new one of 100, so the field is
    // empty now. Typed again, 150 blocks the button, and exactly 100 is allowed.
    expect(amount().value).toBe('');
    await type(amount(), '150');
    expect(button('Подарить бонусы').disabled).toBe(true);
    await type(amount(), '100');
    expect(button('Подарить бонусы').disabled).toBe(false);
    // One digit short, the number is no longer whole, and the limit known for the former one no
    // longer counts.
    await typePhone('900555667');
    expect(button('Подарить бонусы')).toBeUndefined();
  });

  // Not a refusal by the backend, so it leaves open whether the gift was booked.
  const lost = { error_description: 'Нет связи', url: '' };

  it('has gone also when only its answer was lost', async () => {
    await typePhone('9002223344');
    await type(amount(), '150');
    // Books the gift and then loses the answer: the balance falls from 240 to 90. The difference
    // is exactly the 150 of the gift, by which the service finds that it has arrived.
    api.presentBonus.mockImplementation(() => {
      hasBonuses(90);
      return firstValueFrom(throwError(() => lost));
    });
    button('Подарить бонусы').click();
    await vi.waitFor(() =>
      expect(alert.alert).toHaveBeenCalledWith('Бонусы подарены', 'Подарено 150 бонусов'),
    );
  });

  it('is sent again only when it is clear what has become of the first, and asked about until he answers', async () => {
    vi.useFakeTimers({ toFake: ['Date', 'setTimeout'] });
    // Moves the clock and lets the promises that the timers set off run as well.
    const later = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);
    // The usual settling would wait for a timer that nobody moves.
    settle = () => later(0);
    await typePhone('9002223344');
    await type(amount(), '150');
    api.presentBonus.mockRejectedValue(lost);
    const give = async () => {
      button('Подарить бонусы').click();
      await later(1);
    };
    // The balance stays at 240, so nothing shows that the gift has arrived. It remains stored as
    // unanswered.
    await give();
    expect(alert.alert).toHaveBeenCalledWith('Ответ не пришёл', expect.any(String));

    // The backend is still at it.
    await give();
    expect([page.textContent, alert.confirm.mock.calls]).toEqual([
      expect.stringContaining('Проверяем, дошёл ли прошлый подарок'),
      [],
    ]);
    // Now 240 less 90 makes the 150 of the stored gift, so the running check can end and the
    // question comes up.
    hasBonuses(90);
    // A tap beside the question is no answer.
    alert.confirm.mockResolvedValueOnce(undefined).mockResolvedValue(true);
    await later(5);
    await type(amount(), '50');
    await give();
    expect(alert.confirm).toHaveBeenCalledWith(
      expect.objectContaining({ header: 'Прошлый подарок, похоже, дошёл' }),
    );
    // Two more tries have been made since the first gift, and neither has sent anything.
    expect(api.presentBonus).toHaveBeenCalledOnce();

    await type(amount(), '50');
    await give();
    // With the stored gift gone, the last try asks no third question and sends at once, which
    // makes two questions and two sent gifts in all.
    expect([alert.confirm, api.presentBonus].map(({ mock }) => mock.calls.length)).toEqual([2, 2]);
  });
});
