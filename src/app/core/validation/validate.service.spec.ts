/*
 * Runs the shared form checks against tables of input and expected result, then one real input
 * element. The phone mask is state of the service, so the phone table sets it before it asks. The
 * service is injected anew for each case, which keeps a mask from reaching the next one.
 */
import { TestBed } from '@angular/core/testing';
import { ValidateService } from './validate.service';

describe('ValidateService', () => {
  let validateService: ValidateService;
  beforeEach(() => (validateService = TestBed.inject(ValidateService)));

  // A leading 8 becomes 7 only in a text of exactly 11 characters: the second number has 17 with
  // its brackets and keeps its 8. Stars stay, because a mask is measured by the same method.
  it.each([
    ['89161234567', '79161234567'],
    ['8 (916) 123-45-67', '89161234567'],
    ['+7 (***) ***-**-**', '7**********'],
    ['', null],
  ])('reduces the phone %s to %s', (phone, digits) => {
    expect(validateService.cleanUp(phone)).toBe(digits);
  });

  // The mask "+7 (***) ***-**-**" asks for 11 digits, its own 7 and ten stars. Without a mask, one
  // leading digit is enough.
  it.each([
    { mask: '+7 (***) ***-**-**', phone: '+7 (916) 123-45-67', valid: true },
    { mask: '+7 (***) ***-**-**', phone: '+7 (916) 123-45-6', valid: false },
    { mask: '+7 (***) ***-**-**', phone: '+7 (916) 123-45-6*', valid: false },
    { mask: '+375 (**) ***-**-**', phone: '375291234567', valid: true },
    { mask: '', phone: '+1', valid: true },
    { mask: '', phone: '+', valid: false },
    { mask: '', phone: null, valid: false },
  ])('says $valid to the phone $phone under the mask "$mask"', ({ mask, phone, valid }) => {
    validateService.setPhoneMask(mask);
    expect(validateService.validate(phone)).toBe(valid);
  });

  it.each([
    ['', true],
    ['Anna.Petrova@Mail.example.RU ', true],
    ['anna+promo@example.com', true],
    ['анна@почта.рф', true],
    ['anna@shop.museum', true],
    ['anna@mail..ru', false],
    ['anna petrova@mail.ru', false],
    ['anna@mail', false],
  ])('says to the e-mail "%s": %s', (email, valid) => {
    expect(validateService.validateEmail(email)).toBe(valid);
  });

  it('leaves only letters in a name field, and the cursor where it was', async () => {
    const field = document.createElement('input');
    field.value = 'Қайрат-Мария Ё7 Łi';
    field.addEventListener('input', (event) => void validateService.filterInputOnlyLetters(event, field));
    // The cursor stands behind the hyphen, the seventh character, so six letters are left before
    // it.
    field.setSelectionRange(7, 7);
    // The filter awaits nothing, so the field is already changed when this call returns.
    field.dispatchEvent(new Event('input'));
    expect(field.value).toBe('ҚайратМарияЁŁi');
    expect(field.selectionStart).toBe(6);
  });
});
