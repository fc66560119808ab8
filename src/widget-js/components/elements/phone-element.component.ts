/*
 * Joins a country select and a masked phone field into one input, whose value is the digits with
 * the country code and without the plus. The country sets the placeholder, the text the field
 * starts with and, for international numbers, the code that the mask enforces. Choosing another
 * country starts the number afresh. A field that holds just the code counts as empty for the
 * value, the validation and the text colour alike.
 */
import { uniq } from '../../constants/uniq-id';
import type { PhoneCountry, PhoneInputProps, PhoneNumber } from '../../records/input-props';
import { px } from '../../services/css-values';
import { makeElement } from '../../services/make-element';
import { makeIcon } from '../../services/make-icon';
import { FieldElementComponent } from '../field-element.component';
import { homelandMask, internationalMask } from './phone-mask';

const russia: PhoneCountry = { value: 'RU', code: '+7', label: 'Россия' };
const countries: PhoneCountry[] = [
  { value: 'AZ', code: '+994', label: 'Азербайджан' },
  { value: 'AM', code: '+374', label: 'Армения' },
  { value: 'BY', code: '+375', label: 'Белоруссия' },
  { value: 'KZ', code: '+7', label: 'Казахстан' },
  { value: 'KG', code: '+996', label: 'Киргизия' },
  { value: 'MD', code: '+373', label: 'Молдавия' },
  { value: 'TJ', code: '+992', label: 'Таджикистан' },
  { value: 'UZ', code: '+998', label: 'Узбекистан' },
];

/** A number with its country beside it: "homeland" knows one, "international" lets customers choose. */
export class PhoneElementComponent extends FieldElementComponent<PhoneInputProps> {
  /**
   * The fields from here on build on each other: the kind decides the country, the country the
   * offered list, and these the field and the select. Their order can't be changed freely.
   */
  private readonly isHomeland = this.props.elementSubtype !== 'international';
  private country = this.startCountry();
  private readonly countries = this.offeredCountries();
  protected readonly field = this.makeField('input', {
    type: 'tel',
    value: this.startText(),
    placeholder: this.country.code,
    'aria-label': this.props.label || 'Телефон',
  });
  private readonly select = makeElement(
    'select',
    { class: 'widget-phone-element__select', 'aria-label': 'Страна', disabled: this.isHomeland },
    ...this.countries.map(({ value, label }) =>
      makeElement('option', { value, title: label, selected: value === this.country.value }, value),
    ),
  );

  private get digits(): string {
    return this.field.value.replace(/\D/g, '');
  }

  private get code(): string {
    return this.country.code.replace(/\D/g, '');
  }

  override getText(): string {
    return this.getValue();
  }

  protected override createElementContent(): HTMLElement {
    this.field.classList.add('widget-phone-element__input');
    if (this.isHomeland) this.select.classList.add('widget-phone-element__select_disabled');
    const icon = makeIcon(this.props.icon, 'input__icon');
    if (this.props.icon?.position === 'left') {
      this.select.classList.add(uniq('phone__left'));
      this.field.style.paddingLeft = px(this.props.paddingsProps.left);
    }
    const arrow = makeElement('span', { class: uniq('select__arrow icon-2-down-open') });
    const row = makeElement(
      'div',
      { class: 'widget-phone-element' },
      this.select,
      this.isHomeland ? undefined : arrow,
      icon,
      this.field,
    );
    return makeElement('div', {}, row, this.errorLine);
  }

  protected override setElementStyles(): void {
    super.setElementStyles();
    this.setMaskStyle();
  }

  protected override listen(): void {
    // The international mask gets a function instead of a fixed code, so it follows the country
    // chosen later.
    this.mask(this.isHomeland ? homelandMask : internationalMask(() => this.code));
    super.listen();
    this.listeners.add(this.field, 'input', () => this.setMaskStyle());
    this.listeners.add(this.select, 'change', () => this.onMaskChange());
  }

  protected getValue(): string {
    // "+7" alone is reported as an empty string, "+7903" as "7903".
    return this.isUnchanged() ? '' : this.digits;
  }

  protected override getMeta(): PhoneNumber {
    // The country may be the default value itself and bring its own phone along, so the current
    // one has to come last.
    return { ...this.country, phone: this.getValue() };
  }

  protected findError(): string | undefined {
    // Whether an empty field is an error is left to findMissing.
    if (this.isUnchanged()) return this.findMissing(true);
    // Both counts include the country code: 79031234567 has 7 and ten more digits, and
    // 998901234567 with its 12 digits fits the range from 11 to 15.
    const form = this.isHomeland ? /^7\d{10}$/ : /^\d{11,15}$/;
    return form.test(this.digits) ? undefined : 'Некорректное значение';
  }

  /** A country's code alone is no number. */
  private isUnchanged(): boolean {
    return !this.digits || this.digits === this.code;
  }

  private onMaskChange(): void {
    // The select's options were made from this same list, so the index fits both.
    this.country = this.countries[this.select.selectedIndex];
    // This drops the digits typed so far. Setting a value from code fires no input event, so
    // colour and report have to be seen to by hand below.
    this.field.value = this.country.code;
    this.field.placeholder = this.country.code;
    this.setMaskStyle();
    this.report();
  }

  private setMaskStyle(): void {
    const { maskColor, textColor } = this.props;
    this.template.style.color = this.isUnchanged() ? maskColor : textColor;
  }

  private startCountry(): PhoneCountry {
    if (this.isHomeland) return russia;
    const { defaultValue, mask } = this.props;
    // A country from the default value comes before the configured mask, and Russia is the last
    // resort.
    return defaultValue.code ? defaultValue : mask.code ? mask : russia;
  }

  /** One that isn't in the list keeps its own code: under another one the number would be a stranger's. */
  private offeredCountries(): PhoneCountry[] {
    // Compared by country and not by code, because +7 belongs to both Russia and Kazakhstan.
    const isListed = countries.some(({ value }) => value === this.country.value);
    // For homeland this leaves the one country. An international field that starts with Russia
    // offers it first, followed by the whole list above.
    return isListed ? countries : [this.country, ...(this.isHomeland ? [] : countries)];
  }

  private startText(): string {
    const { phone } = this.props.defaultValue;
    // Any punctuation goes and one plus is put in front: "7 (903) 123-45-67" becomes
    // "+79031234567".
    return phone ? `+${phone.replace(/\D/g, '')}` : this.country.code;
  }
}
