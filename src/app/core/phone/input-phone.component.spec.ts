/*
 * Runs the phone field with the real mask and validate service and compares what the parent is
 * told with what the field shows. A signal plays the parent: it feeds the input and takes emitted
 * texts back. Each test begins with an open screen and RU as the organisation's country; a test
 * that needs another start destroys that screen and opens a new one. Text gets in whole through
 * fillIn or key by key through type.
 */
import { inputBinding, outputBinding, signal } from '@angular/core';
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { MemoryPreferences } from '../../../testing/memory-preferences';
import { ApiService } from '../api/api.service';
import { PreferencesPlugin } from '../platform/preferences.plugin';
import type { CountryInfo } from '../validation/country-info';
import { ValidateService } from '../validation/validate.service';
import { InputPhoneComponent } from './input-phone.component';

describe('InputPhoneComponent', () => {
  const country = (code: string, phone_code: string, mask: string): CountryInfo => ({
    code,
    phone_code,
    mask,
    name: code,
    image_url: '',
  });
  // RU and KZ share code and mask, so only the digits after the 7 can tell them apart. GE has no
  // mask and gets the free form.
  const countries = [
    country('RU', '7', '+7 (***) ***-**-**'),
    country('KZ', '7', '+7 (***) ***-**-**'),
    country('BY', '375', '+375 (**) ***-**-**'),
    country('GE', '995', ''),
  ];
  const phone = signal('');
  let validateService: ValidateService;
  let screen: ComponentFixture<InputPhoneComponent>;
  let field: HTMLInputElement;

  beforeEach(async () => {
    TestBed.configureTestingModule({
      providers: [{ provide: PreferencesPlugin, useValue: new MemoryPreferences() }],
    });
    validateService = TestBed.inject(ValidateService);
    validateService.setCountryCode('RU');
    validateService.setCountriesInfo(countries);
    phone.set('');
    await open();
  });

  async function open(): Promise<void> {
    screen = TestBed.createComponent(InputPhoneComponent, {
      bindings: [
        inputBinding('inputPhone', phone),
        outputBinding('changePhoneEvent', (text: string) => phone.set(text)),
      ],
    });
    await screen.whenStable();
    field = (screen.nativeElement as HTMLElement).querySelector('input')!;
  }

  // Sets the whole value and sends only an input event, as autofill does. Without a beforeinput
  // the mask takes the text as a validation, not as an insert.
  async function fillIn(text: string): Promise<void> {
    field.value = text;
    field.dispatchEvent(new InputEvent('input', { bubbles: true }));
    await screen.whenStable();
  }

  /** As a keyboard does: the browser writes a character itself, unless the mask has dealt with it. */
  function type(text: string): void {
    // On an empty field the mask answers focus with its prefix and marks and puts the caret behind
    // the prefix.
    field.dispatchEvent(new FocusEvent('focus'));
    for (const data of text) {
      const details = { data, inputType: 'insertText', bubbles: true, cancelable: true };
      // False means that the mask cancelled the event and wrote the value itself; writing the
      // character as well would double it.
      if (!field.dispatchEvent(new InputEvent('beforeinput', details))) continue;
      field.setRangeText(data, field.selectionStart!, field.selectionEnd!, 'end');
      field.dispatchEvent(new InputEvent('input', details));
    }
  }

  async function choose(code: string): Promise<void> {
    const buttons = () => [...(screen.nativeElement as HTMLElement).querySelectorAll('button')];
    buttons()[0].click();
    await screen.whenStable();
    buttons()
      .find(({ textContent }) => textContent.includes(code))!
      .click();
    await screen.whenStable();
  }

  it('forgets the number when another country is chosen, and checks the next one by its mask', async () => {
    await fillIn('89001112233');
    expect(phone()).toBe('+7 (900) 111-22-33');
    await choose('BY');
    expect([phone(), field.value]).toEqual(['', '']);
    await fillIn('+375331234567');
    expect(phone()).toBe('+375 (33) 123-45-67');
    expect(validateService.validate(phone())).toBe(true);
  });

  // With 77071234567 in KZ the first ten digits fill the mask as 7707123456. The eleventh shows
  // that the leading 7 was the code, so 707123456 stays and the last 7 is added.
  it.each([
    ['RU', '89001112233', '+7 (900) 111-22-33'],
    ['KZ', '87071234567', '+7 (707) 123-45-67'],
    ['KZ', '+77071234567', '+7 (707) 123-45-67'],
    ['KZ', '77071234567', '+7 (707) 123-45-67'],
    ['BY', '80291234567', '+375 (29) 123-45-67'],
    ['BY', '+375291234567', '+375 (29) 123-45-67'],
    ['BY', '375291234567', '+375 (29) 123-45-67'],
    ['GE', '0599123456', '+995 599123456'],
    ['GE', '995599123456', '+995 599123456'],
    // With another country's code: part of it would be the number of a stranger.
    ['RU', '+375291234567', '+375 (29) 123-45-67'],
    ['RU', '+77071234567', '+7 (707) 123-45-67'],
    ['BY', '+79001112233', '+7 (900) 111-22-33'],
  ])('in %s takes %s, typed digit by digit', async (code, typed, shown) => {
    if (code !== 'RU') await choose(code);
    type(typed);
    await screen.whenStable();
    expect([phone(), field.value]).toEqual([shown, shown]);
  });

  it('keeps a whole number as it is until a digit is taken out', async () => {
    type('9001112233');
    // Position 9 is right before 111. All ten places are taken, and away from the end a further
    // digit is dropped.
    field.setSelectionRange(9, 9);
    type('5');
    expect(field.value).toBe('+7 (900) 111-22-33');
  });

  it('writes Russian numbers until somebody has told of other countries, and then those of the organisation', async () => {
    screen.destroy();
    // The main page never answers here, so it brings no countries. Loading does not wait for that
    // request, and the field falls back to the Russian mask.
    TestBed.resetTestingModule().configureTestingModule({
      providers: [
        { provide: PreferencesPlugin, useValue: new MemoryPreferences() },
        { provide: ApiService, useValue: { mainPage: async () => new Promise(() => undefined) } },
      ],
    });
    validateService = TestBed.inject(ValidateService);
    await open();
    // The code stands in the number, and not once more before it.
    expect((screen.nativeElement as HTMLElement).textContent.trim()).toBe('');
    await fillIn('9');
    expect([phone(), validateService.validate(phone())]).toEqual(['+7 (9__) ___-__-__', false]);
    // With a number in the field the present country would be kept, so it is emptied first. The
    // code is set before the list, as the component looks it up when the list arrives.
    await fillIn('');
    validateService.setCountryCode('BY');
    validateService.setCountriesInfo(countries);
    await screen.whenStable();
    await fillIn('291234567');
    expect(phone()).toBe('+375 (29) 123-45-67');
  });

  it('goes on with a number of another country than the organisation', async () => {
    // The open screen is bound to the same signal, so it goes before the number is set. RU would
    // not give these digits back unchanged, so the component takes the first country that does,
    // BY.
    screen.destroy();
    phone.set('375291234567');
    await open();
    expect([phone(), field.value]).toEqual(['+375 (29) 123-45-67', '+375 (29) 123-45-67']);
  });

  it('keeps what was typed when the main page brings the countries once more', async () => {
    await choose('BY');
    await fillIn('+375331234567');
    validateService.setCountryCode('RU');
    validateService.setCountriesInfo([...countries]);
    await screen.whenStable();
    expect(field.value).toBe('+375 (33) 123-45-67');
    // Taking the new list writes the kept country's code back over the RU set above.
    expect(validateService.countryCode).toBe('BY');
  });

  it('lets customers of a country without a mask write their number as they like', async () => {
    await choose('GE');
    await fillIn('+995 32 2 12 34 56');
    // The text already starts with +995 and a space, so the free form leaves the rest alone.
    expect(phone()).toBe('+995 32 2 12 34 56');
    expect(validateService.validate(phone())).toBe(true);
  });
});
