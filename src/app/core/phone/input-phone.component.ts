import {
  Component,
  DestroyRef,
  ElementRef,
  OnInit,
  afterRenderEffect,
  computed,
  inject,
  input,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { MaskitoDirective } from '@maskito/angular';
import { type MaskitoOptions, maskitoTransform } from '@maskito/core';
import { StorageService } from '../storage/storage.service';
import type { CountryInfo } from '../validation/country-info';
import { VarTextPipe } from '../texts/var-text.pipe';
import { ValidateService } from '../validation/validate.service';
import { CountryCodeSelectComponent } from './country-code-select.component';
import { PhoneCountriesService } from './phone-countries.service';
import { phoneMaskOptions } from './phone-mask';
import { countryOfStart } from './phone-number';
import { russia } from './phone-text';
import { countryKey, readStoredCountry } from './stored-country';

/** A phone number in the form of the customer's country. The parent hands back every text that it is told. */
@Component({
  selector: 'app-input-phone',
  imports: [CountryCodeSelectComponent, MaskitoDirective, VarTextPipe],
  templateUrl: './input-phone.component.html',
  styleUrl: './input-phone.component.scss',
})
export class InputPhoneComponent implements OnInit {
  readonly isProfile = input(false);
  readonly inputPhone = input<string>();
  readonly changePhoneEvent = output<string>();

  private readonly destroyRef = inject(DestroyRef);
  private readonly phoneCountriesService = inject(PhoneCountriesService);
  private readonly storageService = inject(StorageService);
  private readonly validateService = inject(ValidateService);
  private readonly field = viewChild.required<ElementRef<HTMLInputElement>>('field');

  private isChosen = false;

  protected readonly countries = signal<CountryInfo[]>([]);
  protected readonly country = signal<CountryInfo | null>(null);
  /** Without a flag or a choice it would only double the code that the number itself begins with. */
  protected readonly $shownCountry = computed(() => {
    const country = this.country();
    return country?.image_url || this.countries().length > 1 ? country : null;
  });
  protected readonly isListShown = signal(false);
  protected readonly maskOptions = computed<MaskitoOptions | null>(() => {
    const country = this.country();
    return country && phoneMaskOptions(country, (text) => void this.followNumber(text));
  });
  protected readonly placeholder = computed(
    () => this.country()?.mask.replaceAll('*', '0') || 'Enter your number',
  );

  constructor() {
    afterRenderEffect(() => {
      const text = this.inputPhone() ?? '';
      const options = this.maskOptions();
      const shown = text && options ? maskitoTransform(text, options) : text;
      const field = this.field().nativeElement;
      if (field.value !== shown) field.value = shown;
      if (shown !== text) this.changePhoneEvent.emit(shown);
    });
  }

  async ngOnInit(): Promise<void> {
    const storedCountry = this.isProfile() ? await readStoredCountry(this.storageService) : null;
    if (storedCountry && this.isNumberOf(storedCountry)) {
      this.setCountry(storedCountry, this.validateService.countryCode);
      return;
    }
    const loaded = this.phoneCountriesService.load();
    if (!this.validateService.countries.length) await loaded;
    if (this.destroyRef.destroyed) return;
    this.validateService.countriesInfo$
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe((countries) => this.takeCountries(countries));
  }

  focus(): void {
    this.field().nativeElement.focus();
  }

  protected toggleList(): void {
    this.isListShown.update((isShown) => !isShown && this.countries().length > 1);
  }

  protected chooseCountry(code: string): void {
    this.isListShown.set(false);
    const country = this.countries().find((known) => known.code === code);
    if (!country || country.code === this.country()?.code) return;
    this.isChosen = true;
    this.setCountry(country);
    // The parent forgets the number too: no code may go to one that nobody sees any more.
    this.changePhoneEvent.emit('');
    setTimeout(() => this.focus());
  }

  /** Each load of the main page brings the list anew, maybe while the customer types: his choice stays. */
  private takeCountries(countries: CountryInfo[]): void {
    this.countries.set(countries);
    // Where none is known yet, he still types a whole number, and most are Russian.
    const possible = countries.length ? countries : [russia];
    const isOwn = (country: CountryInfo) => this.isNumberOf(country);
    const kept = this.isChosen || this.inputPhone() ? this.country() : null;
    const code = kept?.code ?? this.validateService.countryCode;
    const usual = possible.find((known) => known.code === code) ?? possible[0];
    const country = kept || isOwn(usual) ? usual : possible.find(isOwn);
    if (country ?? countries.length) this.setCountry(country ?? usual);
  }

  /** Who types or pastes a number with its country's code need not look for the flag. */
  private async followNumber(text: string): Promise<void> {
    // The mask still empties the field.
    await Promise.resolve();
    const { countries } = this.validateService;
    const number = text.startsWith('+')
      ? text.replace(/\D/g, '')
      : this.phoneCountriesService.wholeNumber(text);
    const country = number && countryOfStart(number, countries);
    if (!country) return;
    this.isChosen = true;
    this.setCountry(country);
    this.changePhoneEvent.emit(`+${number}`);
  }

  /** A number that the customer goes on with may be of another country than the organisation. */
  private isNumberOf(country: CountryInfo): boolean {
    const digits = (text: string) => text.replace(/\D/g, '');
    const text = this.inputPhone() ?? '';
    return !text || digits(maskitoTransform(text, phoneMaskOptions(country))) === digits(text);
  }

  private setCountry(country: CountryInfo, countryCode = country.code): void {
    this.country.set(country);
    this.validateService.setPhoneMask(country.mask);
    this.validateService.setCountryCode(countryCode);
    void this.storageService.set(countryKey, country);
  }
}
