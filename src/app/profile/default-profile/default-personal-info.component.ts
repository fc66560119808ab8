/*
 * Shows the customer's record as a form and sends only the fields he has touched. The stored
 * record and the unsaved changes are kept apart and merged for display, so a new record from
 * outside never wipes out typing. App settings, the record and the view together decide which
 * fields can be changed, and the same result decides what is required. Saving first looks for a
 * fault; only without one does the request go out, after which the changes are dropped on success
 * and kept on failure.
 */
import { AsyncPipe, DatePipe } from '@angular/common';
import { Component, ElementRef, computed, inject, input, output, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import type { BuyerInfo } from '../../core/api/records/buyer-info';
import { FieldComponent } from '../../core/field/field.component';
import { goToFault } from '../../core/field/go-to-fault';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { DateFieldComponent } from '../../core/overlay/date-field.component';
import { ignoreSecondTap } from '../../core/overlay/second-tap';
import { PhonePipe } from '../../core/phone/phone.pipe';
import { fillBonuses } from '../../core/texts/fill-bonuses';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { ValidateService } from '../../core/validation/validate.service';
import { DropdownCityComponent } from '../../login/dropdown-city/dropdown-city.component';
import { AppSettingsStateService } from '../../state/app-settings/app-settings-state.service';
import { OrderParamsUserInfoStateService } from '../../state/order-params-user-info/order-params-user-info-state.service';
import { BirthdayDateSettingsService } from '../person/birthday-date-settings.service';
import { ChildrenFieldComponent } from '../person/children-field.component';
import { GenderFieldComponent } from '../person/gender-field.component';
import { type PersonField, missingFields, nameParts, namesOf, personFields } from '../person/person-fields';
import { ProfileStateService } from '../profile-state.service';
import { defaultProfileView } from './profile-view';
import {
  type ProfileChanges,
  type ProfileFormInfo,
  changeableFields,
  getSaveInfoPayload,
  setInputData,
} from './profile-form';

type FieldErrors = Partial<Record<PersonField, string>>;

/** The customer's data, to be read and changed. Nothing but the button saves them. */
@Component({
  selector: 'app-default-personal-info',
  imports: [
    AsyncPipe,
    ChildrenFieldComponent,
    DateFieldComponent,
    DatePipe,
    DropdownCityComponent,
    FieldComponent,
    GenderFieldComponent,
    PhonePipe,
    VarTextPipe,
  ],
  templateUrl: './default-personal-info.component.html',
  styleUrl: './default-personal-info.component.scss',
})
export class DefaultPersonalInfoComponent {
  readonly data = input.required<BuyerInfo>();
  readonly view = input(defaultProfileView);
  readonly quitWithoutSave = output<void>();

  private readonly alertService = inject(AlertService);
  private readonly appSettingsStateService = inject(AppSettingsStateService);
  private readonly orderParamsUserInfoStateService = inject(OrderParamsUserInfoStateService);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly navigationService = inject(NavigationService);
  private readonly profileStateService = inject(ProfileStateService);
  private readonly variablesStateService = inject(VariablesStateService);
  private readonly validateService = inject(ValidateService);

  protected readonly nameParts = nameParts;
  protected readonly birthday = inject(BirthdayDateSettingsService).birthdayDateSettings;
  /**
   * This and the receipt setting are read once, at construction; a later change of the settings
   * does not reach them here.
   */
  protected readonly isNewsletterShown = this.appSettingsStateService.show_is_refused_receive_messages;
  protected readonly isReceiptShown = this.appSettingsStateService.form_electronic_receipt_enabled;
  /**
   * Undefined until the stream has given its first value, which the template must treat as not
   * enabled.
   */
  protected readonly $profileAddingPhoneEnabled = toSignal(
    this.appSettingsStateService.profileAddingPhoneEnabled$,
  );
  protected readonly $hasCities = signal(true);
  /**
   * Settings come first, then the record narrows them: with `city_id` '2' the city becomes
   * read-only and is no longer required, so a field he cannot fill in never blocks saving.
   */
  protected readonly $fields = computed(() =>
    changeableFields(personFields(this.appSettingsStateService, this.$hasCities()), this.data(), this.view()),
  );
  /** From top to bottom. The facts are what he can only read. */
  protected readonly $rows = computed(
    () =>
      new Set<PersonField | 'facts'>([
        ...(Object.keys(nameParts) as (keyof typeof nameParts)[]),
        'facts',
        ...this.view().personalFields,
        ...namesOf(this.$fields()),
      ]),
  );

  /** Only what was typed here is saved: other fields may have changed on another device. */
  private readonly $changes = signal<ProfileChanges>({});
  /**
   * The changes are spread last and win. With 'Анна' stored and only an email typed, a new record
   * with 'Инна' shows the new name beside the typed email. A field that was emptied also wins,
   * since its key is there.
   */
  protected readonly $info = computed((): ProfileFormInfo => ({
    ...setInputData(this.data()),
    ...this.$changes(),
  }));
  /** Why a field is wrong. */
  protected readonly $errors = signal<FieldErrors>({});
  /**
   * True from just before the request until it has succeeded or failed; `saveInfo` does nothing
   * meanwhile.
   */
  protected readonly $isSaving = signal(false);
  /** A second tap would show the same question or notice again. */
  protected readonly ignoreSecondTap = ignoreSecondTap;

  /**
   * Drops the errors of the changed fields without checking the new values; that waits for the
   * next save. Errors for name and email with a change of `email` leave only the one for the name.
   */
  protected update(change: Partial<ProfileFormInfo>): void {
    this.$changes.update((earlier) => ({ ...earlier, ...change }));
    this.$errors.update((errors) =>
      Object.fromEntries(Object.entries(errors).filter(([field]) => !(field in change))),
    );
  }

  protected async filterInputOnlyLetters(field: keyof typeof nameParts, event: Event): Promise<void> {
    const letters = await this.validateService.filterInputOnlyLetters(
      event,
      event.target as HTMLInputElement,
    );
    // Stores what the service returns, not the raw text of the event.
    this.update({ [field]: letters });
  }

  protected async addPhone(): Promise<void> {
    const phone = await this.navigationService.openSetPhoneModal<string>();
    // Anything but a string means there is no phone to take over. The number goes straight into
    // the profile state, not into the changes, so the save button has no part in it.
    if (typeof phone === 'string') this.profileStateService.setData({ ...this.data(), phone });
  }

  protected async saveInfo(): Promise<void> {
    if (this.$isSaving()) return;
    const fault = this.findFault();
    if (!fault) return this.buyerUpdate();
    // Replaces the earlier errors as a whole, so faults that were mended since the last attempt
    // disappear.
    this.$errors.set(fault.errors);
    // Awaited, so that the form moves to the faulty field only after the notice's promise has
    // settled.
    await this.alertService.alert('', fault.text);
    goToFault(this.host);
  }

  /**
   * Returns the first fault found, or null when the form can be saved: empty required fields come
   * before a wrong address, and that before an address missing for the receipt.
   */
  private findFault(): { text: string; errors: FieldErrors } | null {
    const info = this.$info();
    const missing = missingFields(this.$fields(), info);
    const text = (name: string) => this.variablesStateService.getVariable(`profile.formValid.${name}`);
    if (missing.length > 0) {
      const errors = Object.fromEntries(missing.map((field) => [field, 'Заполните это поле']));
      return { text: text('requiredFieldsMessage'), errors };
    }
    // An absent address is '' on both sides, so an untouched one never counts as changed. An old
    // address that would fail the check does not stop him from saving other fields.
    const isEmailChanged = info.email !== (this.data().email ?? '');
    const wrongEmail = (name: string) => ({ text: text(name), errors: { email: text(name) } });
    if (isEmailChanged && !this.validateService.validateEmail(info.email))
      return wrongEmail('invalidEmailMessage');
    const isReceiptWanted = this.isReceiptShown && info.isAgreedReceiveElectronicReceipt;
    const { isShown, canChange } = this.$fields().email;
    // A customer who agreed long ago, and has no field for an address here, must still be able to save the rest.
    const canBeMended = !this.data().is_agreed_receive_electronic_receipt || (isShown && canChange);
    // If he agrees to receipts just now and has no address, this is a fault. If he had agreed
    // before and the email is read-only, `canBeMended` is false and saving goes on.
    return isReceiptWanted && canBeMended && !info.email ? wrongEmail('emptyEmailMessage') : null;
  }

  private async buyerUpdate(): Promise<void> {
    // Holds the backend's field names, such as `birth_date` for `birthDate`. A value typed and
    // then put back still counts as a change and is sent.
    const fields = getSaveInfoPayload(this.$changes());
    // All that the form shows is saved already.
    if (!Object.keys(fields).length) return this.tellSuccess();
    // Set before the first `await`, so a second tap in the same turn already finds it true.
    this.$isSaving.set(true);
    try {
      const answer = await this.profileStateService.buyerUpdate(fields);
      // The order gets the names from the backend's answer, not from the form, and an absent one
      // empties the order's field.
      if (this.view().isNameForOrders) {
        this.orderParamsUserInfoStateService.setName(answer.name ?? '');
        this.orderParamsUserInfoStateService.setSurname(answer.surname ?? '');
      }
      // The form now shows the backend's record.
      this.$changes.set({});
      // Not awaited, so the form is unlocked without waiting for the notice to be closed.
      void this.tellSuccess(answer.bonus_amount);
    } catch (failure) {
      // The changes are still there, so he can try again without retyping.
      void this.alertService.error(failure);
    } finally {
      this.$isSaving.set(false);
    }
  }

  /**
   * An undefined or zero bonus gives the plain notice. With 150 the texts come from
   * `profile.bonusWriteOnAlert`, and the number is filled into the message.
   */
  private async tellSuccess(bonus = 0): Promise<void> {
    const notice = bonus ? 'bonusWriteOnAlert' : 'updateSuccessAlert';
    const text = (name: string) => this.variablesStateService.getVariable(`profile.${notice}.${name}`);
    await this.alertService.alert(text('header'), fillBonuses(text('message'), bonus));
  }
}
