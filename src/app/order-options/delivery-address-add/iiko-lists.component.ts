import { list, record } from '../../core/api/read';
import { Component, inject, input, output, signal, viewChild } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { type NamedRecord, readNamed } from '../../core/api/records/request-records';
import { OrgService } from '../../core/org/org.service';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { ListFieldComponent } from './list-field.component';

/** City and street as the till system knows them. */
@Component({
  selector: 'app-iiko-lists',
  imports: [ListFieldComponent, VarTextPipe],
  template: `
    <app-list-field
      [label]="'modal.shop.address.' + placeholders.city | var_text"
      [items]="$cityList()"
      [value]="$city()?.name ?? ''"
      [isInvalid]="isChecked() && !$city()"
      (focusin)="loadIikoCityList()"
      (input)="loadIikoCityList()"
      (changeEvent)="onCityChanged($event)"
    />
    @if ($city()) {
      <app-list-field
        #streetField
        [label]="'modal.shop.address.' + placeholders.street | var_text"
        [items]="$streetList()"
        [value]="$street()?.name ?? ''"
        [search]="searchStreet"
        [isInvalid]="isChecked() && !$street()"
        (focusin)="loadIikoStreetList()"
        (input)="loadIikoStreetList()"
        (changeEvent)="onStreetChanged($event)"
      />
    }
  `,
  styles: ':host { display: contents }',
})
export class IikoListsComponent {
  /** Marks what has not been chosen. */
  readonly isChecked = input(false);
  readonly changeEvent = output<{ city: string; street: string }>();

  private readonly apiService = inject(ApiService);
  private readonly streetField = viewChild<ListFieldComponent>('streetField');
  /** One client delivers to halls of some countries. */
  protected readonly placeholders = inject(OrgService).isAmbrisov
    ? { city: 'countryPlaceholder', street: 'auditoriumPlaceholder' }
    : { city: 'cityPlaceholder', street: 'streetPlaceholder' };

  /** Nothing while a list is on its way. */
  protected readonly $cityList = signal<readonly NamedRecord[] | null>([]);
  protected readonly $streetList = signal<readonly NamedRecord[] | null>([]);
  protected readonly $city = signal<NamedRecord | null>(null);
  protected readonly $street = signal<NamedRecord | null>(null);

  constructor() {
    void this.loadIikoCityList();
  }

  protected async loadIikoCityList(): Promise<void> {
    if (this.$cityList()?.length !== 0) return;
    this.$cityList.set(null);
    this.$cityList.set(await readList(this.apiService.iikoCityList('')));
  }

  protected async loadIikoStreetList(): Promise<void> {
    const city = this.$city();
    if (!city || this.$streetList()?.length !== 0) return;
    this.$streetList.set(null);
    const streets = await readList(this.apiService.iikoStreetList(city.id, ''));
    // The customer may have chosen another city meanwhile.
    if (city === this.$city()) this.$streetList.set(streets);
  }

  protected async onCityChanged(city: NamedRecord): Promise<void> {
    this.$city.set(city);
    this.$street.set(null);
    this.$streetList.set([]);
    this.changeEvent.emit({ city: city.name, street: '' });
    await this.loadIikoStreetList();
    if (city === this.$city()) this.streetField()?.open();
  }

  protected onStreetChanged(street: NamedRecord): void {
    this.$street.set(street);
    this.changeEvent.emit({ city: this.$city()!.name, street: street.name });
  }

  /** Finds streets by the beginning of each of their words. */
  protected searchStreet(text: string, { name }: NamedRecord): boolean {
    return ` ${name}`.toLowerCase().includes(` ${text.toLowerCase()}`);
  }
}

/** Gives an empty list after a failure: its field says so, and asks again when the customer uses it. */
async function readList(answer: Promise<unknown>): Promise<NamedRecord[]> {
  try {
    // Entries without a name can't be chosen.
    return record({ list: list(readNamed) })(await answer).list.filter(({ name }) => name);
  } catch {
    return [];
  }
}
