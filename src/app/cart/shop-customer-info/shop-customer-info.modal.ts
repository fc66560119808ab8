/*
 * Lets the customer edit the names and phone of the order in a draft that reaches the order only
 * on save. The draft lies over the stored values: $names and $phoneMasked show what is stored
 * until something is written. From them come $isValid and, in save(), the set of changed parts.
 * The order is updated first and the sheet closed, while the profile follows in the background and
 * may fail without effect on either.
 */
import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import type { BuyerInfo } from '../../core/api/records/buyer-info';
import { FieldComponent } from '../../core/field/field.component';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';
import { NavigationService } from '../../core/navigation/navigation.service';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { InputPhoneComponent } from '../../core/phone/input-phone.component';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { ValidateService } from '../../core/validation/validate.service';
import { ProfileStateService } from '../../profile/profile-state.service';
import { OrderParamsUserInfoStateService } from '../../state/order-params-user-info/order-params-user-info-state.service';
import { OrderTypeStateService } from '../../state/order-type/order-type-state.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';

/**
 * These names are also the keys of $written and $names, so a field's `part` leads straight to its
 * value.
 */
type NamePart = 'surname' | 'name' | 'middleName';

/** Whom the café or the courier can call about the order. */
@MarketingPageVisit('shop-customer-info-modal')
@Component({
  selector: 'app-shop-customer-info-modal',
  imports: [FieldComponent, InputPhoneComponent, SheetComponent, VarTextPipe],
  providers: [ProfileStateService],
  templateUrl: './shop-customer-info.modal.html',
})
export class ShopCustomerInfoModal {
  private readonly orderParamsUserInfoStateService = inject(OrderParamsUserInfoStateService);
  private readonly navigationService = inject(NavigationService);
  private readonly profileStateService = inject(ProfileStateService);
  /**
   * Read once when the sheet is created; settings that change later don't alter its fields.
   */
  private readonly shop = inject(ShopSettingsStateService).$settings();
  private readonly validateService = inject(ValidateService);

  private readonly orderType = inject(OrderTypeStateService).type;

  /**
   * Takeaway gives 'modal.shop.customer.yourData', any other type '…contactTitle'. Without an
   * order type there is no key at all.
   */
  protected readonly titleKey =
    this.orderType && `modal.shop.customer.${this.orderType.isTakeAway ? 'yourData' : 'contactTitle'}`;
  /**
   * Hidden fields are dropped at the end, so a part that is required but not shown can't block
   * $isValid.
   */
  protected readonly fields = [
    {
      part: 'surname' as NamePart,
      label: 'Фамилия',
      placeholderKey: 'modal.shop.customer.inputSurnamePlaceholder',
      autocomplete: 'family-name',
      isShown: this.shop.customerSurnameIsActive,
      isRequired: this.shop.customerSurnameIsRequired,
    },
    {
      part: 'name' as NamePart,
      label: 'Имя',
      placeholderKey: 'modal.shop.customer.inputNamePlaceholder',
      autocomplete: 'given-name',
      isShown: this.shop.customerNameIsActive,
      isRequired: this.shop.customerNameIsRequired,
    },
    {
      part: 'middleName' as NamePart,
      label: 'Отчество',
      placeholderKey: 'modal.shop.customer.inputMiddleNamePlaceholder',
      autocomplete: 'additional-name',
      isShown: this.shop.customerMiddleNameIsActive,
      isRequired: this.shop.customerMiddleNameIsRequired,
    },
  ].filter(({ isShown }) => isShown);

  /**
   * Holds just the parts the customer has touched. An empty string is kept as well and overrides
   * the stored name, so a name taken out stays out.
   */
  private readonly $written = signal<Partial<Record<NamePart, string>>>({});
  // His profile may still be on its way when the sheet opens: it fills what he has not written meanwhile.
  protected readonly $names = computed<Record<NamePart, string>>(() => ({
    surname: this.orderParamsUserInfoStateService.getSurname(),
    name: this.orderParamsUserInfoStateService.getName(),
    middleName: this.orderParamsUserInfoStateService.getMiddleName(),
    ...this.$written(),
  }));
  /**
   * Runs again when the stored number changes, and keeps the current value unless it is empty.
   * With '+7 (916) 123-45-67' in the field a late number is ignored; an empty field takes it.
   */
  protected readonly $phoneMasked = linkedSignal<string, string>({
    source: () => this.orderParamsUserInfoStateService.getFormattedPhone(),
    computation: (known, before) => before?.value || known,
  });
  /**
   * Validation and the order get digits only: '+7 (916) 123-45-67' becomes '79161234567'.
   */
  private readonly $phone = computed(() => this.$phoneMasked().replace(/\D/g, ''));

  protected readonly $isValidPhone = computed(() => this.validateService.validate(this.$phone()));
  /**
   * A required part fails only when it is empty; the phone is needed whatever the settings say.
   */
  protected readonly $isValid = computed(
    () =>
      this.$isValidPhone() && this.fields.every(({ part, isRequired }) => this.$names()[part] || !isRequired),
  );

  /**
   * Whatever the filter returns goes into the draft, not the raw input. The update works on the
   * latest draft, so parts written during the wait aren't lost.
   */
  protected async filterInputOnlyLetters(event: Event, part: NamePart): Promise<void> {
    const letters = await this.validateService.filterInputOnlyLetters(
      event,
      event.target as HTMLInputElement,
    );
    this.$written.update((names) => ({ ...names, [part]: letters }));
  }

  protected async save(): Promise<void> {
    const { name, surname, middleName } = this.$names();
    // Must be worked out before the setters below: after them each name would equal the stored one
    // and nothing would be sent. Spreading false adds no key, so only changed parts go in. The
    // middle name is saved with the order but not sent to the profile.
    const fields = {
      ...(name !== this.orderParamsUserInfoStateService.getName() && { name }),
      ...(surname !== this.orderParamsUserInfoStateService.getSurname() && { surname }),
    };
    this.orderParamsUserInfoStateService.setName(name);
    this.orderParamsUserInfoStateService.setSurname(surname);
    this.orderParamsUserInfoStateService.setMiddleName(middleName);
    this.orderParamsUserInfoStateService.setPhone(this.$phone());
    // Skipped when neither name nor surname has changed, for example when only the phone was
    // edited.
    if (Object.keys(fields).length) void this.updateProfile(fields);
    await this.navigationService.closeModal(true);
  }

  /** The order has the name already, so nobody waits for this or is held up when it fails. */
  private async updateProfile(fields: Pick<BuyerInfo, 'name' | 'surname'>): Promise<void> {
    // The caller doesn't await this, so a rejection has to be caught here or it would go
    // unhandled.
    try {
      await this.profileStateService.buyerUpdate(fields);
    } catch (error) {
      console.warn('[ShopCustomerInfo] The profile keeps its old name', error);
    }
  }
}
