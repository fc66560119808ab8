/*
 * Gathers a new customer's answers in one signal, checks them, and sends them together with the
 * code that the inputs bring. Every change goes through update(), which also clears the errors of
 * the fields it touches; the button then leads through findFault() to fetchRegistration(). After a
 * refusal the customer may ask for another code, which replaces the one from the inputs in the
 * next request. On success the login steps run first, then the sheet closes, and only then do the
 * alerts about a bonus or a referral code appear.
 */
import { AsyncPipe } from '@angular/common';
import {
  Component,
  DestroyRef,
  ElementRef,
  EnvironmentInjector,
  OnInit,
  afterRenderEffect,
  computed,
  inject,
  input,
  signal,
  viewChild,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { isRefusal } from '../../core/api/records/api-response-envelope';
import { AppStateService } from '../../core/app-state/app-state.service';
import { FieldComponent } from '../../core/field/field.component';
import { goToFault } from '../../core/field/go-to-fault';
import { AlertService } from '../../core/overlay/alert.service';
import { DateFieldComponent } from '../../core/overlay/date-field.component';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { PhonePipe } from '../../core/phone/phone.pipe';
import { fillBonuses } from '../../core/texts/fill-bonuses';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { ValidateService } from '../../core/validation/validate.service';
import { BirthdayDateSettingsService } from '../../profile/person/birthday-date-settings.service';
import { ChildrenFieldComponent } from '../../profile/person/children-field.component';
import { GenderFieldComponent } from '../../profile/person/gender-field.component';
import { isFilled, missingFields, nameParts, namesOf } from '../../profile/person/person-fields';
import { AppSettingsStateService } from '../../state/app-settings/app-settings-state.service';
import { AgreementCheckboxComponent } from '../blocks/agreement-checkbox.component';
import { DropdownCityComponent } from '../dropdown-city/dropdown-city.component';
import { type ConfirmationRequest, LoginRegistrationUtilsService } from '../login-registration-utils.service';
import { LoginMode } from '../login-settings';
import { ownSheet } from '../own-sheet';
import { TelegramMiniAppService } from '../telegram/telegram-mini-app.service';
import { type RegistrationField, type RegistrationValues, registrationFields } from './registration-fields';
import { buildRegistrationPayload } from './registration-payload';
import { RegistrationStateService } from './registration-state.service';

/**
 * A field without a key here has no error, so an empty object stands for a form without
 * complaints.
 */
type FieldErrors = Partial<Record<RegistrationField, string>>;

/** Asks a new customer for what his organisation wants to know, and registers him. */
@Component({
  selector: 'app-registration-page',
  imports: [
    AgreementCheckboxComponent,
    AsyncPipe,
    ChildrenFieldComponent,
    DateFieldComponent,
    DropdownCityComponent,
    GenderFieldComponent,
    FieldComponent,
    PhonePipe,
    SheetComponent,
    VarTextPipe,
  ],
  providers: [RegistrationStateService],
  templateUrl: './registration-page.component.html',
  styleUrl: './registration-page.component.scss',
})
export class RegistrationPageComponent implements OnInit {
  readonly $phone = input('');
  readonly $code = input('');
  readonly $codeId = input('');
  readonly $email = input<string>();

  private readonly alertService = inject(AlertService);
  private readonly appSettingsStateService = inject(AppSettingsStateService);
  private readonly appStateService = inject(AppStateService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly sheet = ownSheet();
  private readonly telegramMiniAppService = inject(TelegramMiniAppService);
  private readonly variablesStateService = inject(VariablesStateService);
  private readonly loginRegistrationUtilsService = inject(LoginRegistrationUtilsService);
  private readonly validateService = inject(ValidateService);
  /** Were the request dropped with a sheet that is swiped away, the backend would know the customer alone. */
  private readonly appLife = inject(EnvironmentInjector).get(DestroyRef);
  protected readonly registrationStateService = inject(RegistrationStateService);
  protected readonly nameParts = nameParts;
  protected readonly birthday = inject(BirthdayDateSettingsService).birthdayDateSettings;

  protected readonly $hasCities = signal(true);
  protected readonly $fields = computed(() =>
    registrationFields(this.appSettingsStateService, this.$hasCities()),
  );
  /**
   * Read once, while the component is being created: the list stays as it is even when $fields is
   * computed again.
   */
  protected readonly fieldNames = namesOf(this.$fields());
  protected readonly isReceiptShown = this.appSettingsStateService.form_electronic_receipt_enabled;
  protected readonly isNewsletterShown = !!this.appSettingsStateService.formNewsletterAgreementEnabled;
  protected readonly $newsletterTitle = toSignal(this.appSettingsStateService.formNewsletterAgreementTitle$);
  /** The code that the customer entered came to this address, so it works, whatever it looks like. */
  protected readonly isEmailProved = this.appStateService.loginActiveMode === LoginMode.Email;

  /**
   * With the newsletter question hidden, isNewsletterAccepted starts as true, and the payload then
   * says is_refused_receive_messages: false. With the question shown, the default from the
   * settings decides.
   */
  protected readonly values = signal<RegistrationValues>({
    name: '',
    surname: '',
    birthDate: '',
    gender: null,
    email: undefined,
    cityId: null,
    referralCode: null,
    children: [],
    isElectronicReceipt: this.isReceiptShown,
    isNewsletterAccepted:
      !this.isNewsletterShown || this.appSettingsStateService.formNewsletterAgreementDefault,
  });
  protected readonly hasData = computed(() => this.fieldNames.some((name) => isFilled(this.values()[name])));
  /** Why a field is wrong. */
  protected readonly errors = signal<FieldErrors>({});
  /**
   * Blocks a second request while one is running. It falls back to false only after a failure, so
   * a form that went through cannot be sent again while its sheet closes.
   */
  protected readonly isSending = signal(false);
  /** The code may have expired over the form. Only a text for people would tell, so any refusal offers another one. */
  protected readonly mayNeedCode = signal(false);
  protected readonly isCodeComing = signal(false);
  protected readonly newCode = signal<Pick<ConfirmationRequest, 'code' | 'codeId'> | null>(null);

  private readonly codeField = viewChild<ElementRef<HTMLInputElement>>('newCodeField');

  constructor() {
    // The input is there only while the template renders it. The effect depends on the query, so
    // it runs when the input appears and puts the cursor in it; until then it does nothing.
    afterRenderEffect(() => this.codeField()?.nativeElement.focus());
  }

  ngOnInit(): void {
    // Without a field for it, the address may be a half-typed one from the login sheet, which nobody could correct.
    const isEmailKnown = this.$fields().email.isShown || this.isEmailProved;
    // Inputs have no bound values yet in field initialisers, so the address is copied here.
    // Otherwise email stays undefined.
    if (isEmailKnown) this.values.update((values) => ({ ...values, email: this.$email() }));
  }

  /**
   * The lock goes with cancelRegistration(), which in the mini app closes the whole app and not
   * the sheet.
   */
  ionViewWillEnter(): void {
    // The mini app has nothing to offer to somebody whom it does not know.
    if (this.telegramMiniAppService.isMiniApp) this.sheet.lock();
  }

  protected update(change: Partial<RegistrationValues>): void {
    this.values.update((values) => ({ ...values, ...change }));
    // The key counts, not the value. With errors for name and email, a change of { name: '' }
    // leaves only the one for email, though name is still empty; the next press of the button
    // checks everything again.
    const isMended = (field: string) => field in change;
    this.errors.update((errors) =>
      Object.fromEntries(Object.entries(errors).filter(([field]) => !isMended(field))),
    );
  }

  protected async typeName(field: keyof typeof nameParts, event: Event): Promise<void> {
    const letters = await this.validateService.filterInputOnlyLetters(
      event,
      event.target as HTMLInputElement,
    );
    // The signal takes what the filter returned, not the raw text of the event, and does so only
    // after the filter has finished.
    this.update({ [field]: letters });
  }

  protected cancelRegistration(): void {
    if (this.telegramMiniAppService.isMiniApp) this.telegramMiniAppService.close();
    else void this.sheet.close();
  }

  protected async clickBtnRegistration(): Promise<void> {
    const fault = this.findFault();
    if (!fault) return this.fetchRegistration();
    // Set before the alert, so that the marks are in the template by the time goToFault() gets the
    // host element.
    this.errors.set(fault.errors);
    await this.alertService.alert('', fault.text);
    goToFault(this.host);
  }

  /**
   * Uses the phone and email that came through the inputs, not the form's values, so an address
   * edited in the form does not change where this request points.
   */
  protected async sendCode(): Promise<void> {
    this.isCodeComing.set(true);
    try {
      const codeId = await this.registrationStateService.sendCode(
        this.loginRegistrationUtilsService.getPayloadSendLoginConfirmationCode({
          activeMode: this.appStateService.loginActiveMode,
          phone: this.$phone(),
          email: this.$email() ?? '',
          captchaToken: '',
        }),
      );
      // The new id comes with an empty code, so that an older code is never sent with it. After a
      // failure neither signal changes, and the offer of another code stays.
      this.newCode.set({ codeId, code: '' });
      this.mayNeedCode.set(false);
    } catch (failure) {
      await this.alertService.error(failure);
    } finally {
      this.isCodeComing.set(false);
    }
  }

  /**
   * Gives the first fault it meets, or null when the form may be sent: missing fields come first,
   * then the form of the address, then the address for receipts.
   */
  private findFault(): { text: string; errors: FieldErrors } | null {
    const { email, isElectronicReceipt } = this.values();
    const text = (reason: string) =>
      this.variablesStateService.getVariable(`modal.registration.error.${reason}`);
    const wrongEmail = (reason: string) => ({ text: text(reason), errors: { email: text(reason) } });
    const missing = missingFields(this.$fields(), this.values());
    if (missing.length > 0) {
      // Each missing field gets the same mark, while the alert has one text for them all: without
      // name and birthDate, errors has two keys.
      const errors = Object.fromEntries(missing.map((field) => [field, 'Заполните это поле']));
      return { text: text('requiredFields'), errors };
    }
    if (!this.isEmailProved && !this.validateService.validateEmail(email)) return wrongEmail('invalidEmail');
    // An empty address that gets this far is a fault only with the receipt ticked; once it is
    // unticked, the same form passes.
    if (this.isReceiptShown && isElectronicReceipt && !email) return wrongEmail('invalidBillsEmail');
    return null;
  }

  private async fetchRegistration(): Promise<void> {
    if (this.isSending()) return;
    this.isSending.set(true);
    // Taken once, so that the request and the later alert about the referral code speak of the
    // same answers, even if the form changes meanwhile.
    const values = this.values();
    // The order of the keys matters: newCode overrides the inputs before it. With $code '1111' and
    // a newCode of '2222', '2222' is sent along with its own codeId; a newCode of null spreads to
    // nothing.
    const confirmation = this.loginRegistrationUtilsService.getPayloadRegistration({
      codeId: this.$codeId(),
      code: this.$code(),
      ...this.newCode(),
      phone: this.$phone(),
      email: values.email,
    });
    try {
      await this.registrationStateService.fetchRegistration(
        buildRegistrationPayload(confirmation, values),
        this.appLife,
      );
      await this.loginRegistrationUtilsService.onLoginSuccess();
      await this.sheet.close(true);
    } catch (failure) {
      this.isSending.set(false);
      // The request is tied to appLife and may outlast the sheet. With the sheet gone, there is no
      // form left to return to.
      if (this.destroyRef.destroyed) return;
      await this.alertService.error(failure);
      // Needs a code to replace: the mini app opens this form with an empty one, so no new code is
      // offered there.
      this.mayNeedCode.set(isRefusal(failure) && !!this.$code());
      return;
    }
    // Stands outside the try, so that trouble with an alert is not reported as a failed
    // registration.
    await this.alertAfterRegistration(values.referralCode);
  }

  private async alertAfterRegistration(referralCode: string | null): Promise<void> {
    // Without an answer this is Number(undefined), which is NaN and falsy, so it skips the alert
    // just as a bonus of 0 does.
    const bonus = Number(this.registrationStateService.$registrationResponse()?.bonus_amount);
    if (bonus) {
      const text = this.variablesStateService.getVariable('modal.registration.bonusSuccess.text');
      await this.alertService.alert(
        this.variablesStateService.getVariable('modal.registration.bonusSuccess.header'),
        fillBonuses(text, bonus),
      );
    }
    if (referralCode) {
      await this.alertService.alert(
        '',
        this.variablesStateService.getVariable('modal.registration.promocodeSuccess'),
      );
    }
  }
}
