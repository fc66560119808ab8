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
import { filter } from 'rxjs';
import { StorageService } from '../storage/storage.service';
import type { CountryInfo } from '../validation/country-info';
import { VarTextPipe } from '../texts/var-text.pipe';
import { ValidateService } from '../validation/validate.service';
import { CountryCodeSelectComponent } from './country-code-select.component';
import { phoneMaskOptions } from './phone-mask';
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
  private readonly storageService = inject(StorageService);
  private readonly validateService = inject(ValidateService);
  private readonly field = viewChild.required<ElementRef<HTMLInputElement>>('field');

  protected readonly countries = signal<CountryInfo[]>([]);
  protected readonly country = signal<CountryInfo | null>(null);
  protected readonly isListShown = signal(false);
  protected readonly maskOptions = computed<MaskitoOptions | null>(() => {
    const country = this.country();
    return country && phoneMaskOptions(country);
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
    if (storedCountry) {
      this.setCountry(storedCountry, this.validateService.countryCode);
      return;
    }
    this.validateService.countriesInfo$
      .pipe(
        filter(({ length }) => length > 0),
        takeUntilDestroyed(this.destroyRef),
      )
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
    this.setCountry(country);
    // The parent forgets the number too: no code may go to one that nobody sees any more.
    this.changePhoneEvent.emit('');
    setTimeout(() => this.focus());
  }

  /** Each load of the main page brings the list anew, maybe while the customer types: his choice stays. */
  private takeCountries(countries: CountryInfo[]): void {
    this.countries.set(countries);
    const code = this.country()?.code ?? this.validateService.countryCode;
    const usual = countries.find((known) => known.code === code) ?? countries[0];
    const isOwn = (country: CountryInfo) => this.isNumberOf(country);
    this.setCountry(this.country() || isOwn(usual) ? usual : (countries.find(isOwn) ?? usual));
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
