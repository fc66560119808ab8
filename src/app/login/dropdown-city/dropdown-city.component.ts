import {
  Component,
  DestroyRef,
  ElementRef,
  computed,
  effect,
  inject,
  input,
  linkedSignal,
  output,
  signal,
  untracked,
} from '@angular/core';
import { SuggestionListComponent } from '../../core/field/suggestion-list.component';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { DropdownCityStateService } from './dropdown-city-state.service';

/** How long suggestions outlive the focus: a tap on one takes it from the field before it counts. */
const TAP_MS = 500;

/** The customer's city: he types a part of its name and chooses from what is suggested. */
@Component({
  selector: 'app-dropdown-city',
  imports: [SuggestionListComponent, VarTextPipe],
  providers: [DropdownCityStateService],
  templateUrl: './dropdown-city.component.html',
  styles: ':host { display: block }',
})
export class DropdownCityComponent {
  readonly cityId = input<string | null>();
  /** Without it the label and the field stand bare in the form around them, and always show. */
  readonly isNeedIonItem = input(true);
  readonly cityIsEnabled = input<boolean>();
  readonly cityIsRequired = input<boolean>();
  readonly canChangeCity = input<boolean>();
  /** Why the city is wrong; nothing while it is right. */
  readonly error = input<string>();
  readonly inputPlaceholder = input<string>();
  readonly classHost = input<string>();
  readonly classComponent = input('info-item personal-info__item');
  readonly classLabel = input('info-label personal-info__label');
  readonly classInput = input('personal-info__value');
  readonly cityIdSelected = output<string | null | undefined>();
  /** There is nothing to choose from, as the backend has named no city. */
  readonly noCitiesEvent = output<void>();

  private readonly destroyRef = inject(DestroyRef);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly dropdownCityStateService = inject(DropdownCityStateService);

  private readonly chosenId = linkedSignal<string | null | undefined, string | null | undefined>({
    source: this.cityId,
    computation: (id, previous) => id || previous?.value,
  });
  /** What the customer looks for. Once he leaves the field, it shows again the city that is really chosen. */
  protected readonly typed = signal<string | null>(null);
  protected readonly cityName = computed(
    () =>
      this.typed() ??
      this.dropdownCityStateService.$cityList().find(({ id }) => id === this.chosenId())?.name ??
      '',
  );
  protected readonly suggestions = computed(() => {
    const part = this.typed()?.toUpperCase();
    return part === undefined
      ? []
      : this.dropdownCityStateService.$cityList().filter(({ name }) => name.toUpperCase().includes(part));
  });
  protected readonly isReadOnly = computed(() => this.canChangeCity() === false);
  protected readonly isShown = computed(() => !this.isNeedIonItem() || !!this.cityIsEnabled());
  private isLoading = false;

  constructor() {
    effect(() => {
      const id = this.cityId();
      if (id) this.cityIdSelected.emit(id);
    });
    effect(() => {
      if (this.isShown()) untracked(() => void this.load());
    });
  }

  protected enter(): void {
    // Tries again after a failed load: the city may be required.
    if (this.dropdownCityStateService.$cityList().length === 0) void this.load();
    if (this.isReadOnly()) return;
    if (!this.cityName()) this.typed.set('');
  }

  protected leave(): void {
    setTimeout(() => {
      if (!this.host.contains(document.activeElement)) this.typed.set(null);
    }, TAP_MS);
  }

  protected choose(id: string): void {
    this.typed.set(null);
    this.chosenId.set(id);
    this.cityIdSelected.emit(id);
  }

  private async load(): Promise<void> {
    if (this.isLoading) return;
    this.isLoading = true;
    try {
      await this.dropdownCityStateService.fetchCityList(this.destroyRef);
      this.cityIdSelected.emit(this.chosenId());
      if (!this.dropdownCityStateService.$cityList().length) this.noCitiesEvent.emit();
    } catch (error) {
      // The customer has read of it, and the next tap on the field tries again.
      console.warn('[DropdownCity]', error);
    } finally {
      this.isLoading = false;
    }
  }
}
