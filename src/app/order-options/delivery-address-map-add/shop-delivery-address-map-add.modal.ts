import { Component, DestroyRef, ElementRef, computed, inject, signal } from '@angular/core';
import { FieldComponent } from '../../core/field/field.component';
import { goToFault } from '../../core/field/go-to-fault';
import { SuggestionListComponent } from '../../core/field/suggestion-list.component';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService, type ErrorRecord } from '../../core/overlay/alert.service';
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

/** A tap on a suggestion takes the focus from the field before it counts. */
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
  private readonly alerts = inject(AlertService);
  private readonly cart = inject(CartStore);
  private readonly destroyRef = inject(DestroyRef);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly navigation = inject(NavigationService);
  private readonly newAddress = inject(NewAddressService);
  private readonly shopSettings = inject(ShopSettingsStateService);
  private readonly texts = inject(VariablesStateService);
  private readonly zones = inject(DeliveryZonesService);
  protected readonly search = inject(AddressSearchService);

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
    const { city, street, house } = this.search.$place();
    const isStreetMissing = !street && !this.shopSettings.$settings().isSendCityNameIfStreetIsMissing;
    return this.$isChecked() && (!city || !house || isStreetMissing);
  });
  protected readonly $isToCheck = signal(false);
  private leaving?: ReturnType<typeof setTimeout>;

  protected onFocusHandler(): void {
    clearTimeout(this.leaving);
    this.search.$isTyping.set(true);
    void this.search.suggest(this.search.$place().address);
  }

  protected onFocusOutHandler(): void {
    this.leaving = setTimeout(() => this.search.$isTyping.set(false), TAP_MS);
  }

  protected changeAddress(text: string): void {
    // The map may have been moved meanwhile, and that does not take the focus away.
    this.search.$isTyping.set(true);
    this.write(text);
    void this.search.suggest(text);
  }

  protected onAddressItemClick({ name }: { name: string }): void {
    this.search.$isTyping.set(false);
    this.write(name);
    void this.search.find(name);
  }

  protected changeDoor([part, text]: [AddressPart, string]): void {
    this.$door.update((door) => ({ ...door, [part]: text }));
  }

  protected async save(): Promise<void> {
    if (this.$isSaving()) return;
    this.$isSaving.set(true);
    const fault = await this.trySave(this.search.$place().address);
    this.$isSaving.set(false);
    if (fault === null || this.destroyRef.destroyed) return;
    await this.alerts.error(fault);
    goToFault(this.host);
  }

  /** Gives what the customer has to be told, if anything. */
  private async trySave(read: string): Promise<string | ErrorRecord | null> {
    const wasOnMap = !!this.search.$place().coordinates;
    if (!(await this.search.settle())) return '';
    this.$isToCheck.set(!this.isSameHouse(read));
    if (this.$isToCheck()) return null;
    const { coordinates } = this.search.$place();
    // What the map has to say about a house that was only typed, the customer has to read first.
    if (!wasOnMap && coordinates && this.zones.isOutside(coordinates)) return null;
    this.$isChecked.set(true);
    if (this.$isIncomplete()) {
      return this.texts.getVariable('modal.deliveryAddressMapAdd.requiredFieldsError');
    }
    try {
      await this.send();
      if (!this.destroyRef.destroyed) await this.navigation.closeModal(true);
      return null;
    } catch (failure) {
      return failure as ErrorRecord;
    }
  }

  private write(address: string): void {
    this.$isChecked.set(false);
    this.$isToCheck.set(false);
    this.search.write(address);
  }

  /** Another house than he has just read the customer has to see first, whether his words or his last move led there. */
  private isSameHouse(read: string): boolean {
    const place = this.search.$place();
    return place.address === read || isNamedBy(`${this.cart.cityName ?? ''} ${read}`, place);
  }

  private async send(): Promise<void> {
    const { coordinates: _, address, ...house } = this.search.$place();
    const body = { ...house, ...this.$door(), address_for_geocode: address };
    try {
      await this.newAddress.add(body);
    } catch (failure) {
      if ((failure as ErrorRecord).error_description?.toLowerCase() !== UNKNOWN_CITY) throw failure;
      const [region] = address.split(house.city);
      await this.newAddress.add({ ...body, city: `${region} ${house.city}` });
    }
  }
}
