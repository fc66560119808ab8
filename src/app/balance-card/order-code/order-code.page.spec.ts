/*
 * Opens OrderCodePage with a stubbed API, card chooser, storage and phone, and checks what the
 * customer sees, what is stored and how often a code is asked for. The order code state service is
 * not stubbed, so its rules are tested along with the page. The mocks are shared by all tests:
 * beforeEach clears most of them, and open() sets the API's usual answers. A test that wants
 * another answer therefore sets it after open().
 */
import { inputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Subject, firstValueFrom } from 'rxjs';
import { MemoryPreferences } from '../../../testing/memory-preferences';
import { PATIENCE } from '../../../testing/patience';
import { ApiService } from '../../core/api/api.service';
import { AuthService } from '../../core/auth/auth.service';
import { MetricaService } from '../../core/metrica/metrica.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { NetworkStateService } from '../../core/network/network-state.service';
import { PlatformService } from '../../core/platform/platform.service';
import { PreferencesPlugin } from '../../core/platform/preferences.plugin';
import { AppEvents, AppPlugin } from '../../core/platform/app.plugin';
import { BrowserEvents } from '../../core/platform/plugin-events';
import { ScreenBrightnessPlugin } from '../../core/platform/screen-brightness.plugin';
import { RequestDelayToken } from '../../core/start/tokens';
import { CartStateService } from '../../state/cart/cart-state.service';
import { OrderCodePage } from './order-code.page';

const visa = { id: 'visa', card_number: '411111******1111', is_recurrent: true };
const mir = { id: 'mir', card_number: '220011******1234', is_recurrent: true };
/**
 * Not recurrent: the cases below expect that the page doesn't charge such a card by itself.
 */
const oneTime = { id: 'jcb', card_number: '353011******0505', is_recurrent: false };

const api = { generateCode: vi.fn(), loadAcquiringCard: vi.fn() };
const chooser = vi.fn();
/**
 * The starting brightness differs from 1, so that a test can tell a restored screen from a lit
 * one.
 */
const screen = { getBrightness: vi.fn(async () => ({ brightness: 0.4 })), setBrightness: vi.fn() };
const phone = new BrowserEvents<AppEvents>();
const auth = { loginChanged$: new Subject<void>() };
const day = 86_400_000;
let preferences: MemoryPreferences;

/**
 * A negative expiresIn makes a code that has already run out. Type 1 appears as text, so the tests
 * can find it in textContent.
 */
const stored = (order_code: string, expiresIn: number) =>
  JSON.stringify([{ type: 1, order_code, expired_at: new Date(Date.now() + expiresIn).toISOString() }]);

/** Opens the sheet. Codes are numbers that name their card, each with a count of its own. */
function open({
  cards = [visa],
  cartCard = null as string | null,
  isCardPayment = true,
  expiresIn = day as number | null,
  codeTemplateHtml = '',
}) {
  // Rises only when the usual answer below is used. A request answered by a "once" mock doesn't
  // count, so the first usual answer after it still ends in -1.
  let count = 0;
  // A request for bonuses carries no card_id and gets a "common" code. With expiresIn null the
  // field is left out altogether, which the state service takes as good for ever.
  api.generateCode.mockImplementation(async ({ card_id = 'common' }: { card_id?: string }) => ({
    success: true,
    list: [
      {
        type: 1,
        order_code: `${card_id}-${++count}`,
        ...(expiresIn !== null && { expired_at: new Date(Date.now() + expiresIn).toISOString() }),
      },
    ],
  }));
  api.loadAcquiringCard.mockImplementation(async () => ({ success: true, data: cards }));
  preferences = new MemoryPreferences({ codeTemplateHtml });
  TestBed.configureTestingModule({
    providers: [
      { provide: ApiService, useValue: api },
      { provide: AppPlugin, useValue: phone },
      { provide: AuthService, useValue: auth },
      { provide: MetricaService, useValue: { trackOpenQr: vi.fn() } },
      { provide: NavigationService, useValue: { openAcquiringCardListModal: chooser } },
      { provide: PlatformService, useValue: { isNativePlatform: () => true } },
      { provide: PreferencesPlugin, useValue: preferences },
      { provide: RequestDelayToken, useValue: 0 },
      { provide: ScreenBrightnessPlugin, useValue: screen },
    ],
  });
  // Comes before the sheet is created, so that the page finds the cart's card from the start.
  TestBed.inject(CartStateService).setAcquiringCardId(cartCard);
  const sheet = TestBed.createComponent(OrderCodePage, {
    bindings: [
      inputBinding('$cardPaymentEnabled', () => true),
      inputBinding('$cardPaymentSelected', () => isCardPayment),
    ],
  });
  const host = sheet.nativeElement as HTMLElement;
  return {
    sheet,
    // Codes arrive after several promises and a lazy import, so this polls until the text is there
    // or the time is up.
    shows: (text: string) => vi.waitFor(() => expect(host.textContent).toContain(text), PATIENCE),
    // Throws when no button holds the text, so wait with shows() before tapping.
    tap: (text: string) =>
      [...host.querySelectorAll('button')].find((button) => button.textContent.includes(text))!.click(),
  };
}

beforeEach(() => {
  vi.spyOn(console, 'error').mockReturnValue();
  // By default the customer closes the chooser without a choice. The reset also drops the
  // implementation that an earlier test set.
  chooser.mockReset().mockResolvedValue(undefined);
  screen.setBrightness.mockClear();
  api.generateCode.mockClear();
});
// Gives back the real timers, and the real date after setSystemTime, since later tests wait in
// real time.
afterEach(() => void vi.useRealTimers());

// The columns are the title, the arguments of open(), the expected code or prompt, the text of the
// card row and how often the chooser opens.
it.each([
  ['the one chosen for the cart', { cards: [visa, mir], cartCard: 'mir' }, 'mir-1', '**** 1234', 0],
  ['the first that may be charged, if none is chosen', { cards: [oneTime, mir] }, 'mir-1', '**** 1234', 1],
  ['another, if the chosen one was removed', { cards: [mir], cartCard: 'visa' }, 'mir-1', '**** 1234', 1],
  ['none, if none may be charged', { cards: [oneTime] }, 'Выберите банковскую карту', 'Не выбрана', 2],
  ['none without cards', { cards: [] }, 'Выберите банковскую карту', 'Не выбрана', 1],
])('charges %s', async (_, customer, code, card, timesAsked) => {
  const { shows } = open(customer);
  await shows(card);
  await shows(code);
  expect(chooser).toHaveBeenCalledTimes(timesAsked);
  // The storage is as open() filled it, because a code that charges a card is not kept.
  expect(preferences.stored.get('codeTemplateHtml')).toBe('');
});

it('shows no code of the card before, whatever happens to that of a newly chosen one', async () => {
  const { shows, tap, sheet } = open({ cards: [visa, mir], cartCard: 'visa' });
  await shows('**** 1111');
  await shows('visa-1');
  // Plays the customer: the new card goes into the cart before the chooser reports a choice.
  chooser.mockImplementation(async () => {
    TestBed.inject(CartStateService).setAcquiringCardId('mir');
    return true;
  });
  // Fails one request only, so the tap on the refresh button below gets the usual answer again.
  api.generateCode.mockRejectedValueOnce({ success: false, error_description: 'Банк не отвечает' });
  tap('**** 1111');
  await shows('Банк не отвечает');
  // Checked once the error is visible, when the old code would have had its chance to stay.
  expect((sheet.nativeElement as HTMLElement).textContent).not.toContain('visa-');
  tap('Обновить');
  await shows('mir-');
  // Refreshing asks for the code of the card already chosen and doesn't open the chooser again.
  expect(chooser).toHaveBeenCalledTimes(1);
});

it('charges no other saved card when the customer wants none of them', async () => {
  const { shows, tap } = open({ cards: [visa, mir], cartCard: 'mir' });
  await shows('**** 1234');
  await shows('mir-');
  chooser.mockImplementation(async () => {
    TestBed.inject(CartStateService).setAcquiringCardId(null);
    return true;
  });
  // Forgets the request for the first card but keeps the answers, so the last check covers only
  // what follows the tap.
  api.generateCode.mockClear();
  tap('**** 1234');
  await shows('Не выбрана');
  await vi.waitFor(() => expect(api.loadAcquiringCard).toHaveBeenCalledTimes(2));
  expect(api.generateCode).not.toHaveBeenCalled();
});

it('keeps the code for a time without a connection', async () => {
  const { shows } = open({ isCardPayment: false });
  await shows('common-1');
  expect(preferences.stored.get('codeTemplateHtml')).toContain('common-1');
});

it('shows a code that is still good at once, and says nothing when no new one comes', async () => {
  const { shows, sheet } = open({ isCardPayment: false, codeTemplateHtml: stored('of yesterday', day) });
  // This subject stays silent, so the request hangs until the test makes it fail.
  const answer = new Subject();
  api.generateCode.mockReturnValue(firstValueFrom(answer));
  await shows('of yesterday');
  // The screen lights up while the request is still open, so the recalled code alone is enough for
  // that.
  await vi.waitFor(() => expect(screen.setBrightness).toHaveBeenCalledWith({ brightness: 1 }), PATIENCE);
  answer.error(new Error('no answer'));
  // The failure is logged, which tells the test that it was handled; only then does a missing
  // alert prove anything.
  await vi.waitFor(() => expect(console.error).toHaveBeenCalled(), PATIENCE);
  await sheet.whenStable();
  expect((sheet.nativeElement as HTMLElement).querySelector('[role=alert]')).toBeNull();
});

it('never shows the code of the customer before, nor one that has run out', async () => {
  const { shows, sheet } = open({ isCardPayment: false, codeTemplateHtml: stored('of last week', -1000) });
  const seen = vi.fn();
  const host = sheet.nativeElement as HTMLElement;
  // An old code might show for a moment and be gone by the last check, so the text is recorded at
  // each batch of changes.
  new MutationObserver(() => void seen(host.textContent)).observe(host, { childList: true, subtree: true });
  await shows('common-1');
  expect(seen).not.toHaveBeenCalledWith(expect.stringContaining('of last week'));
  // A change of login empties the codes in memory and removes the stored ones, and both are
  // checked.
  auth.loginChanged$.next();
  await vi.waitFor(() => expect(host.textContent).not.toContain('common-1'), PATIENCE);
  await vi.waitFor(() => expect(preferences.stored.has('codeTemplateHtml')).toBe(false), PATIENCE);
});

// Both answers end in the same stored text: a code beside an empty list gets type 0, the other has
// null, and either falls through to type 1. The comparison is by string, so the order of the keys
// counts.
it.each([
  ['that comes beside an empty list', { list: [], order_code: '4242' }, '[{"order_code":"4242","type":1}]'],
  [
    'whose type nobody has told',
    { list: [{ order_code: '4242', type: null }] },
    '[{"order_code":"4242","type":1}]',
  ],
])('shows a single code %s', async (_, codes, kept) => {
  const { shows } = open({ isCardPayment: false });
  api.generateCode.mockResolvedValue({ success: true, ...codes });
  await shows('4242');
  expect(preferences.stored.get('codeTemplateHtml')).toBe(kept);
});

it('shows no code of before once there is none any more, and tries again at a tap', async () => {
  const { shows, tap, sheet } = open({ isCardPayment: false, codeTemplateHtml: stored('of yesterday', day) });
  // An empty list draws an empty map, so the state service clears its codes, stores "[]" and then
  // throws, which the page shows as an error.
  api.generateCode.mockResolvedValueOnce({ success: true, list: [] });
  await shows('Произошла ошибка');
  expect((sheet.nativeElement as HTMLElement).textContent).not.toContain('of yesterday');
  expect(preferences.stored.get('codeTemplateHtml')).toBe('[]');
  api.generateCode.mockRejectedValueOnce({ error_description: 'Нет сети' });
  tap('Обновить');
  await shows('Нет сети');
  tap('Обновить');
  await shows('common-1');
});

it('shows the code for bonuses while that for the card takes long, and then the one for the last chosen card', async () => {
  const customer = { cards: [visa, mir], cartCard: 'visa', codeTemplateHtml: stored('bonuses', day) };
  const { shows, tap, sheet } = open(customer);
  const late = new Subject<object>();
  // Only the request for the first card hangs. The one for the second card gets the usual answer,
  // and as the count is still 0, its code is mir-1.
  api.generateCode.mockReturnValueOnce(firstValueFrom(late));
  await vi.waitFor(() => expect(api.generateCode).toHaveBeenCalled(), PATIENCE);
  TestBed.inject(NetworkStateService).updateNetworkStatus(true, true);
  await shows('Карту по нему не спишут');
  await shows('bonuses');
  // As between two requests.
  TestBed.inject(NetworkStateService).updateNetworkStatus(true, false);
  await sheet.whenStable();
  await shows('bonuses');
  await shows('**** 1111');
  chooser.mockImplementation(async () => {
    TestBed.inject(CartStateService).setAcquiringCardId('mir');
    return true;
  });
  tap('**** 1111');
  await shows('mir-1');
  // The answer for the first card comes after the second card's code is on the screen, and must
  // not replace it.
  late.next({ success: true, order_code: 'visa-1' });
  await sheet.whenStable();
  await shows('mir-1');
});

it('neither shows nor keeps a code that comes after its customer has gone', async () => {
  const { sheet } = open({ isCardPayment: false });
  const late = new Subject<object>();
  api.generateCode.mockReturnValueOnce(firstValueFrom(late));
  // The request has to be under way before the login changes, since only a running one can be
  // dropped.
  await vi.waitFor(() => expect(api.generateCode).toHaveBeenCalled(), PATIENCE);
  // The next one is logged in by then.
  auth.loginChanged$.next();
  late.next({ success: true, list: [{ type: 1, order_code: 'of the last' }] });
  const page = sheet.nativeElement as HTMLElement;
  // Waits for a visible reaction of the page, so that the checks below don't pass merely because
  // they ran too early.
  await vi.waitFor(() => expect(page.querySelector('footer')).not.toBeNull(), PATIENCE);
  expect(page.textContent).not.toContain('of the last');
  expect(preferences.stored.get('codeTemplateHtml')).toBeUndefined();
});

// The columns are the title, the code's life, the last wait and the requests expected by then. A
// life of 60 days is 5,184,000,000 ms, more than the 2,147,483,647 ms that a browser timer can
// hold; a longer delay overflows and fires at once.
it.each([
  ['when it runs out', 5 * 60_000, 5 * 60_000, 2],
  // A phone's clock that is ahead must not set off a storm of requests, nor a code that is good for years.
  ['not again where it always looks expired', -60_000, 61_000, 1],
  ['not at all while it is good', 60 * day, 61_000, 1],
  ['not at all where it tells no end', null, day, 1],
])('asks for a new code %s', async (_, expiresIn, wait, requests) => {
  // Must precede open(), so that the expiry dates and the page's timers go by the same false
  // clock.
  vi.useFakeTimers();
  const { sheet } = open({ isCardPayment: false, expiresIn });
  for (const time of [0, 1000, wait]) {
    // Runs the effects first, so that timers they set exist before the clock moves. In the first
    // case it moves by 301,000 ms in all, just past the code's 300,000.
    sheet.detectChanges();
    await vi.advanceTimersByTimeAsync(time);
  }
  expect(api.generateCode).toHaveBeenCalledTimes(requests);
  sheet.detectChanges();
  expect((sheet.nativeElement as HTMLElement).textContent).toContain(`common-${requests}`);
});

it('shows no code that has run out, but why there is no new one', async () => {
  const { shows, sheet } = open({ isCardPayment: false, expiresIn: 60_000 });
  const text = () => (sheet.nativeElement as HTMLElement).textContent;
  await shows('common-1');
  // Set after the first code has come, and for good, so that no later request can bring a new one.
  api.generateCode.mockRejectedValue({ error_description: 'Касса закрыта' });
  // It runs out while the phone is in a pocket, where timers stand still.
  phone.notifyListeners('appStateChange', { isActive: false });
  // Moves the date by two minutes, past the code's one, without firing any timer. Only the return
  // to the app can then make the page notice.
  vi.setSystemTime(Date.now() + 120_000);
  phone.notifyListeners('appStateChange', { isActive: true });
  await shows('Касса закрыта');
  expect(text()).not.toContain('common-1');
});

it('lights the screen up only while the customer has the code before him', async () => {
  const first = open({ isCardPayment: false });
  await first.shows('common-1');
  // Looks at the last call alone, since the brightness is set several times in this test.
  const isAt = (brightness: number) =>
    vi.waitFor(() => expect(screen.setBrightness).toHaveBeenLastCalledWith({ brightness }), PATIENCE);
  await isAt(1);
  phone.notifyListeners('appStateChange', { isActive: false });
  await isAt(0.4);
  phone.notifyListeners('appStateChange', { isActive: true });
  await isAt(1);
  // Closing the sheet has to restore the brightness just as leaving the app does.
  first.sheet.destroy();
  await isAt(0.4);
});
