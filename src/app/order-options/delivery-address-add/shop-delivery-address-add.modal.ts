/*
 * Collects a new address in one signal of values, checks it when the customer presses save, and
 * sends it after a pause. City and street come either from typed fields or from the till's lists,
 * and which of them it is decides both the rows shown and the clean-up before saving. A press
 * first passes the check for required parts and then goes into a stream that turns several presses
 * into one request. Success closes the sheet; a failure leaves it open with everything typed.
 */
import { Component, DestroyRef, ElementRef, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Subject, debounceTime, exhaustMap } from 'rxjs';
import { goToFault } from '../../core/field/go-to-fault';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';
import { NavigationService } from '../../core/navigation/navigation.service';
import { OrgService } from '../../core/org/org.service';
import { AlertService } from '../../core/overlay/alert.service';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';
import { AddressFieldsComponent, type AddressPart } from '../address-fields.component';
import { NewAddressService } from '../new-address.service';
import { IikoListsComponent } from './iiko-lists.component';

/** Pause in tapping after which the address is saved: however often an impatient finger taps, it is one address. */
const SAVE_DEBOUNCE_MS = 1000;
/** Pause before the next field gets the focus: the list of streets closes first. */
const NEXT_FIELD_MS = 500;

const emptyForm = {
  city: '',
  street: '',
  house: '',
  bld: '',
  str: '',
  apartment: '',
  porch: '',
  level: '',
  door_phone: '',
};

/** A new address, field by field. Where the till system has lists of streets, they are chosen there. */
@MarketingPageVisit('shop-delivery-address-add-modal')
@Component({
  selector: 'app-shop-delivery-address-add-modal',
  imports: [AddressFieldsComponent, IikoListsComponent, SheetComponent, VarTextPipe],
  templateUrl: './shop-delivery-address-add.modal.html',
})
export class ShopDeliveryAddressAddModal {
  private readonly alertService = inject(AlertService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly navigationService = inject(NavigationService);
  private readonly newAddressService = inject(NewAddressService);
  private readonly variablesStateService = inject(VariablesStateService);

  /**
   * Read once when the sheet is created, so a later change of the settings doesn't switch an open
   * sheet.
   */
  protected readonly isIikoIntegration = inject(ShopSettingsStateService).$settings().isIikoIntegration;
  /** One client delivers to halls, and they have no doors. */
  private readonly isAmbrisov = inject(OrgService).isAmbrisov;
  protected readonly labels = {
    city: 'modal.shop.address.cityLabel',
    street: 'modal.shop.address.streetLabel',
    house: 'modal.shop.address.buildingLabel',
    bld: 'modal.shop.address.corpusLabel',
    str: 'modal.shop.address.structureLabel',
    apartment: 'modal.shop.address.flatLabel',
    porch: 'modal.shop.address.entranceLabel',
    level: 'modal.shop.address.floorLabel',
    door_phone: 'modal.shop.address.codeLabel',
  };
  protected readonly required = ['city', 'street', 'house'] as const;
  protected readonly doorRows: AddressPart[][] = [['apartment', 'porch', 'level'], ['door_phone']];

  /**
   * For halls the house field is hidden but still required, so it starts as '1'; left empty, it
   * would block saving with a fault the customer can't see.
   */
  protected readonly $values = signal({
    ...emptyForm,
    house: this.isAmbrisov ? '1' : '',
  });
  /**
   * With the till's lists the house waits for a street. Choosing another city empties the street
   * and so hides the house again, though its text stays in `$values`.
   */
  protected readonly $isHouseShown = computed(
    () => !this.isAmbrisov && (!this.isIikoIntegration || !!this.$values().street),
  );
  /**
   * With the till's lists only the house row is given here, since the lists draw city and street
   * themselves.
   */
  protected readonly $placeRows = computed<AddressPart[][]>(() => {
    if (!this.$isHouseShown()) return [];
    const houseRow: AddressPart[] = ['house', 'bld', 'str'];
    return this.isIikoIntegration ? [houseRow] : [['city'], ['street'], houseRow];
  });

  protected readonly $isSaving = signal(false);
  /** Nobody is told what is missing before he thinks that he is done. */
  protected readonly $isChecked = signal(false);
  /**
   * Blanks count as nothing: a city of ' ' is missing. After the first check the result follows
   * the typing, so a mark goes as soon as its field is filled.
   */
  protected readonly $missing = computed(() =>
    this.$isChecked() ? this.required.filter((part) => !this.$values()[part].trim()) : [],
  );
  private readonly presses$ = new Subject<void>();

  constructor() {
    // `exhaustMap` drops presses that come through while a request is running, so no second
    // address is created. `save` catches a failed request itself, because an error reaching this
    // stream would end it and later presses would do nothing. Closing the sheet during the pause
    // means nothing is sent; a request already under way isn't cancelled.
    this.presses$
      .pipe(
        debounceTime(SAVE_DEBOUNCE_MS),
        exhaustMap(() => this.save()),
        takeUntilDestroyed(),
      )
      .subscribe();
  }

  protected change([part, text]: [AddressPart, string]): void {
    // Makes a new object, because a signal that gets the same one back tells nobody of the change.
    this.$values.update((values) => ({ ...values, [part]: text }));
  }

  /**
   * City and street arrive together, so a new city also clears the street of the old one. The
   * marks are taken back until the next press.
   */
  protected changePlace(place: { city: string; street: string }): void {
    this.$values.update((values) => ({ ...values, ...place }));
    this.$isChecked.set(false);
    if (!place.street) return;
    // The field is looked up only when the timer fires, since the house row doesn't exist before
    // the chosen street has been rendered.
    setTimeout(
      () => this.host.querySelector<HTMLElement>('app-address-fields input')?.focus(),
      NEXT_FIELD_MS,
    );
  }

  protected async saveDebounce(): Promise<void> {
    this.$isChecked.set(true);
    // `$missing` is computed on reading, so it already reflects the check switched on one line
    // above.
    if (this.$missing().length > 0) {
      await this.alertService.error(
        this.variablesStateService.getVariable('modal.shop.address.requiredFields'),
      );
      // Comes after the message is closed, so that the focus isn't moved while the message is
      // still open.
      goToFault(this.host);
      return;
    }
    this.$isSaving.set(true);
    this.presses$.next();
  }

  private async save(): Promise<void> {
    // Read when the pause is over, not at the press, so a correction made in between is saved too.
    const body = this.readValues();
    try {
      await this.newAddressService.add({ ...body, address_for_geocode: this.addressForGeocode(body) });
    } catch (failure) {
      // Released only on failure, to allow another try; after a success the sheet closes.
      this.$isSaving.set(false);
      // The customer may have closed the sheet while the request ran, and then hears nothing of
      // the failure.
      if (!this.destroyRef.destroyed) await this.alertService.error(failure);
      return;
    }
    if (!this.destroyRef.destroyed) await this.navigationService.closeModal(true);
  }

  /** Keyboards leave a blank after each word, and not everybody begins a name with a capital. Lists know better. */
  private readValues(): typeof emptyForm {
    // A copy, since trimming in place would change the object held by the signal without its
    // readers noticing.
    const values = { ...this.$values() };
    for (const part of Object.keys(values) as (keyof typeof values)[]) values[part] = values[part].trim();
    if (this.isIikoIntegration) return values;
    return { ...values, city: capitalize(values.city), street: capitalize(values.street) };
  }

  /**
   * An empty part yields an empty string and takes its letter with it: house 1 with bld 2 and str
   * 3 gives '1к2с3', without bld it is '1с3'.
   */
  private addressForGeocode({ city, street, house, bld, str }: typeof emptyForm): string {
    return `${city}, ${street} ${house}${bld && `к${bld}`}${str && `с${str}`}`;
  }
}

/**
 * Changes the first letter only, so capitals further on survive, and an empty text stays empty.
 */
const capitalize = (text: string) => text.charAt(0).toUpperCase() + text.slice(1);
