/*
 * Runs the registration page against mocks of the backend, the alerts and the navigation, and
 * checks what it asks for, what it sends and what it says afterwards. `open` has to come first in
 * each test, as it fills the shared `sheet` that the other helpers work on. `type` then fills in
 * fields, and `register` taps the button and waits until the page has either called the backend or
 * shown an alert.
 */
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { EMPTY } from 'rxjs';
import { MemoryPreferences } from '../../../testing/memory-preferences';
import { PATIENCE } from '../../../testing/patience';
import { ApiService } from '../../core/api/api.service';
import { AppStateService } from '../../core/app-state/app-state.service';
import { AuthService } from '../../core/auth/auth.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { PreferencesPlugin } from '../../core/platform/preferences.plugin';
import { RequestDelayToken } from '../../core/start/tokens';
import type { AppSettingsData } from '../../state/app-settings/app-settings';
import { AppSettingsStateService } from '../../state/app-settings/app-settings-state.service';
import { LoginRegistrationUtilsService } from '../login-registration-utils.service';
import { LoginMode } from '../login-settings';
import { TelegramMiniAppService } from '../telegram/telegram-mini-app.service';
import { RegistrationPageComponent } from './registration-page.component';

describe('RegistrationPageComponent', () => {
  const api = { registration: vi.fn(), profileCityList: vi.fn() };
  const alerts = { alert: vi.fn(), error: vi.fn() };
  const utils = { getPayloadRegistration: vi.fn(), onLoginSuccess: vi.fn() };
  const navigation = { openAddChildrenModal: vi.fn() };
  let sheet: ComponentFixture<RegistrationPageComponent>;

  beforeEach(() => {
    // Clears calls and implementations alike, so the defaults have to be set anew below. A test
    // may then replace them without touching the next one.
    vi.resetAllMocks();
    api.registration.mockResolvedValue({ success: true });
    api.profileCityList.mockResolvedValue({ success: true, city_list: [] });
    // Returns only the code and its type, so whatever else a test finds in the request was added
    // by the page.
    utils.getPayloadRegistration.mockImplementation(({ code }: { code: string }) => ({
      code,
      type: 'phone',
    }));
  });

  async function open(settings: Partial<AppSettingsData>, mode: LoginMode = LoginMode.Phone, email = '') {
    // overrideProvider at the end replaces the service even where a component provides it for
    // itself, which an entry in this list would not do.
    TestBed.configureTestingModule({
      imports: [RegistrationPageComponent],
      providers: [
        { provide: ApiService, useValue: api },
        { provide: AlertService, useValue: alerts },
        { provide: AppStateService, useValue: { loginActiveMode: mode } },
        { provide: AuthService, useValue: { isLogged: false, loginChanged$: EMPTY } },
        { provide: NavigationService, useValue: navigation },
        { provide: PreferencesPlugin, useValue: new MemoryPreferences() },
        { provide: RequestDelayToken, useValue: 0 },
        { provide: TelegramMiniAppService, useValue: { isMiniApp: false } },
      ],
    }).overrideProvider(LoginRegistrationUtilsService, { useValue: utils });
    // The settings and both inputs are in place before whenStable, so the page's first render
    // already sees them.
    TestBed.inject(AppSettingsStateService).setData(settings);
    sheet = TestBed.createComponent(RegistrationPageComponent);
    sheet.componentRef.setInput('$code', '123');
    sheet.componentRef.setInput('$email', email);
    await sheet.whenStable();
  }

  // At run time this is null when no element has the name, so a misspelt name fails at the first
  // use of the result.
  const find = <Found extends HTMLElement>(name: string) =>
    (sheet.nativeElement as HTMLElement).querySelector<Found>(`[data-qa-registration-page=${name}]`)!;

  function type(name: string, text: string): void {
    const field = find<HTMLInputElement>(name);
    field.value = text;
    // Setting `value` from code fires no event, so without this one the page would not learn of
    // the text.
    field.dispatchEvent(new Event('input'));
  }

  async function register(): Promise<void> {
    await sheet.whenStable();
    find('confirmRegistrationButton').click();
    // Either outcome ends the wait: a request, or an alert that stopped it. Calls from earlier in
    // the test count as well, so this suits only the first tap. Later taps click the button
    // directly.
    await vi.waitFor(() => {
      const calls = [api.registration, alerts.alert].flatMap(({ mock }) => mock.calls);
      expect(calls.length).toBeGreaterThan(0);
    }, PATIENCE);
    await sheet.whenStable();
  }

  it('registers with one tap where the brand asks for nothing', async () => {
    // Required, but not shown: nobody could fill it in.
    await open({ form_name_required: true, form_city_required: true }, LoginMode.Phone, 'half an address');
    // With no field to fill in, the button offers to skip. The unfinished address doesn't hold the
    // registration up either, as no field for it is shown.
    expect(find('confirmRegistrationButton').textContent).toContain('Пропустить');
    await register();
    // A second tap after the success. The check below allows one request for both taps.
    find('confirmRegistrationButton').click();
    expect(api.registration).toHaveBeenCalledExactlyOnceWith({
      code: '123',
      type: 'phone',
      name: '',
      surname: '',
      gender: null,
      birth_date: '',
      referral_code: null,
      city_id: null,
      is_agreed_receive_electronic_receipt: false,
      is_refused_receive_messages: false,
      children: [],
    });
  });

  // Each row holds a part of the expected question, the settings and the texts to type. The first
  // leaves a required gender unchosen, the second has an optional address that is only half typed,
  // and in the third the address is not marked as required, but the electronic receipt needs one.
  it.each<[string, Partial<AppSettingsData>, Record<string, string>]>([
    ['заполните все обязательные поля', { form_gender_enabled: true, form_gender_required: true }, {}],
    ['введите корректный E-mail адрес', { form_email_enabled: true }, { emailInput: 'anna@' }],
    ['заполните e-mail', { form_email_enabled: true, form_electronic_receipt_enabled: true }, {}],
  ])('asks: %s', async (question, settings, texts) => {
    await open(settings);
    for (const [field, text] of Object.entries(texts)) type(field, text);
    await register();
    // The alert must have come once and the request not at all: the page asks instead of sending.
    expect(alerts.alert).toHaveBeenCalledExactlyOnceWith('', expect.stringContaining(question));
    expect(api.registration).not.toHaveBeenCalled();
  });

  it('asks for no city where there is none to choose', async () => {
    await open({ form_city_enabled: true, form_city_required: true });
    // The city list of the mock is empty. The field may still be there until that answer has been
    // handled, so the test waits for its label to go before it registers.
    await vi.waitFor(
      () => expect((sheet.nativeElement as HTMLElement).textContent).not.toContain('Город'),
      PATIENCE,
    );
    await register();
    expect(api.registration).toHaveBeenCalledOnce();
  });

  it('takes the address that the code came to, whatever it looks like', async () => {
    await open({ form_email_enabled: true, form_email_required: true }, LoginMode.Email, 'a+b@shop.museum');
    // In e-mail mode the address is the one the code went to, so the field is locked and the value
    // is sent unchanged.
    expect(find<HTMLInputElement>('emailInput').disabled).toBe(true);
    await register();
    expect(api.registration).toHaveBeenCalledWith(expect.objectContaining({ email: 'a+b@shop.museum' }));
  });

  it('keeps what was filled in when the backend refuses it, and congratulates after a success', async () => {
    const refusal = { success: false, error_description: 'Промокод не найден' };
    // Only the first request is refused; the next one gets whatever answer is set by then.
    api.registration.mockRejectedValueOnce(refusal);
    navigation.openAddChildrenModal.mockResolvedValue({
      name: 'Ия',
      birthDate: '2020-02-03',
      gender: 'female',
    });
    await open({
      form_name_enabled: true,
      form_children_default_display: true,
      show_referral_code: true,
      form_referral_enabled: true,
      form_newsletter_agreement_enabled: true,
      form_newsletter_agreement_default: false,
    });
    // The field keeps letters only: the hyphen, the space and the digit drop out, which leaves
    // "АннаМария" both in the field and in the request.
    type('nameInput', 'Анна-Мария 2');
    type('refferalCodeInput', 'ПРИВЕТ');
    find('addChildButton').click();
    await register();
    // A refusal goes to `error`, not to `alert`, so the alerts counted further down all belong to
    // the success.
    expect(alerts.error).toHaveBeenCalledWith(refusal);
    expect(utils.onLoginSuccess).not.toHaveBeenCalled();
    expect(find<HTMLInputElement>('nameInput').value).toBe('АннаМария');

    api.registration.mockResolvedValue({ success: true, bonus_amount: 500 });
    find('confirmRegistrationButton').click();
    // `register` would return at once here, since the refused request already counts as a call. So
    // the test waits for the two alerts of the success instead.
    await vi.waitFor(() => expect(alerts.alert).toHaveBeenCalledTimes(2), PATIENCE);
    // The second request repeats what was typed before the refusal. The newsletter box starts
    // unticked and stays so, and the request states the reverse: refused is true. The child's
    // `birthDate` is sent as `birth_date`.
    expect(api.registration).toHaveBeenLastCalledWith(
      expect.objectContaining({
        name: 'АннаМария',
        referral_code: 'ПРИВЕТ',
        is_refused_receive_messages: true,
        children: [{ name: 'Ия', birth_date: '2020-02-03', gender: 'female' }],
      }),
    );
    expect(utils.onLoginSuccess).toHaveBeenCalledOnce();
    // Compares the whole list, so the order counts too: first the bonus with the amount from the
    // answer, 500, then the promo code.
    expect(alerts.alert.mock.calls).toEqual([
      ['Поздравляем', 'Вам начислено 500 бонусов'],
      ['', 'Промокод успешно применен'],
    ]);
  });
});
