import { Component, DestroyRef, ElementRef, computed, inject, signal } from '@angular/core';
import { reasonOf } from '../../core/api/records/api-response-envelope';
import { FieldComponent } from '../../core/field/field.component';
import { goToFault } from '../../core/field/go-to-fault';
import { SuggestionListComponent } from '../../core/field/suggestion-list.component';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { CartStore } from '../../state/cart-store/cart-store';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';
import { AddressFieldsComponent, type AddressPart } from '../address-fields.component';
import { FieldNotDismissModalDirective } from '../field-not-dismiss-modal.directive';
import { NewAddressService } from '../new-address.service';
import { AddressMapComponent } from './address-map.component';
import { AddressSearchService } from './address-search.service';
import { DeliveryZonesService } from './delivery-zones.service';
import { isNamedBy } from './found-place';

/** How long suggestions outlive the focus: a tap on one takes it from the field before it counts. */
const TAP_MS = 500;
/** The exact words by which the backend asks for the region as well. */
const UNKNOWN_CITY = 'не удалось определить координаты по указанному адресу';

/** A new address, found with the pin of a map or in words. What the customer reads in the field is what is saved. */
@MarketingPageVisit('shop-delivery-address-map-add-modal')
@Component({
  selector: 'app-shop-delivery-address-map-add-modal',
  imports: [
    AddressFieldsComponent,
    AddressMapComponent,
    FieldComponent,
    FieldNotDismissModalDirective,
    SheetComponent,
    SuggestionListComponent,
    VarTextPipe,
  ],
  providers: [AddressSearchService, DeliveryZonesService],
  templateUrl: './shop-delivery-address-map-add.modal.html',
  styleUrl: './shop-delivery-address-map-add.modal.scss',
})
export class ShopDeliveryAddressMapAddModal {
  private readonly alertService = inject(AlertService);
  private readonly cartStore = inject(CartStore);
  private readonly destroyRef = inject(DestroyRef);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly navigationService = inject(NavigationService);
  private readonly newAddressService = inject(NewAddressService);
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);
  private readonly variablesStateService = inject(VariablesStateService);
  protected readonly addressSearchService = inject(AddressSearchService);

  protected readonly doorRows: AddressPart[][] = [['apartment', 'porch', 'level'], ['door_phone']];
  protected readonly labels = {
    apartment: 'modal.deliveryAddressMapAdd.apartmentLabel',
    porch: 'modal.deliveryAddressMapAdd.entranceLabel',
    level: 'modal.deliveryAddressMapAdd.floorLabel',
    door_phone: 'modal.deliveryAddressMapAdd.doorCode',
  };
  protected readonly $door = signal({ apartment: '', porch: '', level: '', door_phone: '' });
  protected readonly $isSaving = signal(false);
  /** Nobody is told what is missing before he thinks that he is done. */
  private readonly $isChecked = signal(false);
  protected readonly $isIncomplete = computed(() => {
    const { city, street, house } = this.addressSearchService.$place();
    const isStreetMissing =
      !street && !this.shopSettingsStateService.$settings().isSendCityNameIfStreetIsMissing;
    return this.$isChecked() && (!city || !house || isStreetMissing);
  });
  protected readonly $isToCheck = signal(false);
  private leaving?: ReturnType<typeof setTimeout>;

  protected onFocusHandler(): void {
    clearTimeout(this.leaving);
    this.addressSearchService.$isTyping.set(true);
    void this.addressSearchService.suggest(this.addressSearchService.$place().address);
  }

  protected onFocusOutHandler(): void {
    this.leaving = setTimeout(() => this.addressSearchService.$isTyping.set(false), TAP_MS);
  }

  protected changeAddress(text: string): void {
    // Set with each letter: a move of the map ends the typing, but leaves the focus in the field.
    this.addressSearchService.$isTyping.set(true);
    this.write(text);
    void this.addressSearchService.suggest(text);
  }

  protected onAddressItemClick({ name }: { name: string }): void {
    this.addressSearchService.$isTyping.set(false);
    this.write(name);
    void this.addressSearchService.find(name);
  }

  protected changeDoor([part, text]: [AddressPart, string]): void {
    // The flat belongs to the house in the field: a position that is found late must not bring another one.
    if (this.addressSearchService.$place().address) this.addressSearchService.hasChosen = true;
    this.$door.update((door) => ({ ...door, [part]: text }));
  }

  protected async save(): Promise<void> {
    if (this.$isSaving()) return;
    this.$isSaving.set(true);
    const fault = await this.trySave(this.addressSearchService.$place().address);
    this.$isSaving.set(false);
    if (fault === null || this.destroyRef.destroyed) return;
    await this.alertService.error(fault);
    goToFault(this.host);
  }

  /** Gives what the customer has to be told, if anything. */
  private async trySave(read: string): Promise<string | null> {
    if (!(await this.addressSearchService.settle())) return '';
    this.$isToCheck.set(!this.isSameHouse(read));
    if (this.$isToCheck()) return null;
    this.$isChecked.set(true);
    if (this.$isIncomplete()) {
      return this.variablesStateService.getVariable('modal.deliveryAddressMapAdd.requiredFieldsError');
    }
    try {
      await this.send();
      if (!this.destroyRef.destroyed) await this.navigationService.closeModal(true);
      return null;
    } catch (failure) {
      return reasonOf(failure);
    }
  }

  private write(address: string): void {
    this.$isChecked.set(false);
    this.$isToCheck.set(false);
    this.addressSearchService.write(address);
  }

  /** Whether the found house is the one in the field. Another one the customer has to see before it is saved. */
  private isSameHouse(read: string): boolean {
    const place = this.addressSearchService.$place();
    return place.address === read || isNamedBy(`${this.cartStore.cityName ?? ''} ${read}`, place);
  }

  private async send(): Promise<void> {
    const { coordinates: _, address, ...house } = this.addressSearchService.$place();
    const body = { ...house, ...this.$door(), address_for_geocode: address };
    try {
      await this.newAddressService.add(body);
    } catch (failure) {
      if (reasonOf(failure).toLowerCase() !== UNKNOWN_CITY) throw failure;
      const [region] = address.split(house.city);
      await this.newAddressService.add({ ...body, city: `${region} ${house.city}` });
    }
  }
}
