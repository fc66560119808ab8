/*
 * Renders the personal data form in TestBed and checks what goes to the backend and what the
 * customer is told. The api, the notices, the navigation and the preferences are replaced, while
 * the profile and settings state services are the real ones. The tests build the form through
 * `open`; `save` adds the usual path of typing an address, submitting and waiting for a notice.
 * The two mocks are shared by the tests, so they are reset before each one.
 */
import { inputBinding, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { MemoryPreferences } from '../../../testing/memory-preferences';
import { ApiService } from '../../core/api/api.service';
import type { BuyerInfo } from '../../core/api/records/buyer-info';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { PreferencesPlugin } from '../../core/platform/preferences.plugin';
import type { AppSettingsData } from '../../state/app-settings/app-settings';
import { AppSettingsStateService } from '../../state/app-settings/app-settings-state.service';
import { ProfileStateService } from '../profile-state.service';
import { DefaultPersonalInfoComponent } from './default-personal-info.component';
import { defaultProfileView } from './profile-view';

/**
 * The surname is required but switched off, and `anna` has none: a hidden field must not hold up
 * saving. The birth date is switched on and required, so only her record and the view decide
 * whether it is asked for.
 */
const required: Partial<AppSettingsData> = {
  form_name_enabled: true,
  form_name_required: true,
  form_surname_enabled: false,
  form_surname_required: true,
  form_birth_date_enabled: true,
  form_birth_date_required: true,
  form_email_enabled: true,
  form_email_required: true,
  form_gender_enabled: false,
  form_children_default_display: false,
  form_city_enabled: false,
  form_electronic_receipt_enabled: true,
};
/**
 * Her phone makes the email changeable, her city is fixed because it is set already, and without a
 * birth date or the right to change one she is not asked for it.
 */
const anna: BuyerInfo = { phone: '79001112233', name: 'Анна', email: 'annanna@cafe.ru', city_id: '2' };

describe('DefaultPersonalInfoComponent', () => {
  const buyerUpdate = vi.fn<(payload: object) => Promise<BuyerInfo>>();
  // Stands for both `alert` and `error`, so a failure is recorded in the same list as a success.
  const alert = vi.fn();

  // Takes the data as a function, so that a test can pass a signal and change the record while the
  // form is open.
  async function open(data: () => BuyerInfo, view = defaultProfileView) {
    TestBed.configureTestingModule({
      providers: [
        ProfileStateService,
        { provide: AlertService, useValue: { alert, error: alert } },
        { provide: ApiService, useValue: { buyerUpdate } },
        { provide: NavigationService, useValue: {} },
        { provide: PreferencesPlugin, useValue: new MemoryPreferences() },
      ],
    });
    // Must come before the component is created, which reads some settings just once, in its field
    // initialisers.
    TestBed.inject(AppSettingsStateService).setData(required);
    const form = TestBed.createComponent(DefaultPersonalInfoComponent, {
      bindings: [inputBinding('data', data), inputBinding('view', () => view)],
    });
    await form.whenStable();
    const page = form.nativeElement as HTMLElement;
    const find = (name: string) => page.querySelector<HTMLInputElement>(`[data-input=${name}]`)!;
    // Setting `value` from code fires no event, so the `input` event is sent by hand.
    const type = (name: string, text: string) => {
      find(name).value = text;
      find(name).dispatchEvent(new Event('input'));
      return form.whenStable();
    };
    return {
      find,
      form,
      submit: () => page.querySelector<HTMLButtonElement>('[type=submit]')!.click(),
      type,
    };
  }

  // Returns header and message of the last notice as one string. Faults have an empty header, and
  // `trim` removes the blank that `join` leaves in front of them.
  async function save(data: BuyerInfo, email?: string) {
    const { submit, type } = await open(() => data);
    if (email !== undefined) await type('email', email);
    submit();
    await vi.waitFor(() => expect(alert).toHaveBeenCalled());
    return alert.mock.lastCall?.join(' ').trim();
  }

  beforeEach(() => {
    vi.resetAllMocks();
    Element.prototype.scrollIntoView = vi.fn();
    // Set after the reset, which also takes implementations away. The echo has no `bonus_amount`,
    // so saving ends in the plain success notice.
    buyerUpdate.mockImplementation(async (payload) => payload);
  });

  it('asks for nothing that is hidden or fixed, and saves nothing that was not typed', async () => {
    expect(await save(anna, 'anna@cafe.ru')).toBe('Обновление профиля Профиль обновлен');
    // One call with one argument: name and city are on the record too, but were not typed.
    expect(buyerUpdate.mock.calls).toEqual([[{ email: 'anna@cafe.ru' }]]);
    buyerUpdate.mockClear();
    // `save` configures TestBed again, which is refused once the module has been instantiated.
    TestBed.resetTestingModule();
    await save(anna);
    expect(buyerUpdate).not.toHaveBeenCalled();
  });

  // The date is missing in the first and third rows too, but only `can_change_birth_date` turns it
  // into a fault.
  it.each([
    { why: 'missing name', data: { ...anna, name: undefined }, text: /обязательные поля/ },
    { why: 'missing date', data: { ...anna, can_change_birth_date: true }, text: /обязательные поля/ },
    { why: 'new address that is none', data: anna, email: 'anna@', text: /корректный E-mail адрес/ },
  ])('sends nothing with a $why', async ({ data, email, text }) => {
    expect(await save(data, email)).toMatch(text);
    expect(buyerUpdate).not.toHaveBeenCalled();
  });

  it('takes a first birth date where the brand lets everybody tell it', async () => {
    const { form } = await open(() => anna, { ...defaultProfileView, canAddBirthDate: true });
    expect((form.nativeElement as HTMLElement).querySelector('app-date-field')).not.toBeNull();
  });

  it('shows what has changed elsewhere beside what was typed, and saves once for two quick taps', async () => {
    const stored = signal(anna);
    const { find, form, submit, type } = await open(stored);
    await type('email', 'anna@cafe.ru');
    // The name was not typed, so it follows the record, while the typed address stays on top of
    // it.
    stored.set({ ...anna, name: 'Инна' });
    await form.whenStable();
    expect([find('name').value, find('email').value]).toEqual(['Инна', 'anna@cafe.ru']);

    let answer = (_: BuyerInfo) => undefined as void;
    // The promise runs its callback at once, so `answer` is already the real `resolve` before the
    // form is submitted, and the request stays open until the test calls it.
    buyerUpdate.mockReturnValue(new Promise((resolve) => (answer = resolve)));
    const fields = find('name').closest<HTMLElement>('.fields')!;
    submit();
    submit();
    await vi.waitFor(() => expect(fields.inert).toBe(true));
    answer(anna);
    await vi.waitFor(() => expect(fields.inert).toBe(false));
    expect(buyerUpdate).toHaveBeenCalledOnce();
  });

  it('is no failure when the customer has gone to another tab before his data were saved', async () => {
    const { form, submit, type } = await open(() => anna);
    await type('name', 'Инна');
    submit();
    // Destroyed while the request is still under way: the save is a plain promise, which goes on
    // without the component.
    form.destroy();
    await vi.waitFor(() => expect(alert).toHaveBeenCalledWith('Обновление профиля', 'Профиль обновлен'));
  });

  it('tells of the bonuses that the customer got for his data', async () => {
    buyerUpdate.mockResolvedValue({ ...anna, bonus_amount: 150 });
    expect(await save(anna, 'anna@cafe.ru')).toBe('Поздравляем Вам начислено 150 бонусов');
  });
});
