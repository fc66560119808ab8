/*
 * Feeds the contacts service with entries from a mocked phone book and checks the list that comes
 * out, with its numbers completed by country and its duplicates removed. The mocked app plugin
 * hands its listener to the tests, so that they can play the customer's return to the app.
 */
import { TestBed } from '@angular/core/testing';
import { russia } from '../../core/phone/phone-text';
import { AppPlugin } from '../../core/platform/app.plugin';
import { ContactsPlugin } from '../../core/platform/contacts.plugin';
import { ValidateService } from '../../core/validation/validate.service';
import { ContactsService } from './contacts.service';

describe('the phone book', () => {
  const plugin = { checkPermissions: vi.fn(), getContacts: vi.fn() };
  let changeAppState: () => void;

  beforeEach(() => {
    vi.resetAllMocks();
    // The service registers its listener when it is created, so changeAppState can be called only
    // after the service has been injected.
    const addListener = async (_: string, listener: () => void) => (changeAppState = listener);
    TestBed.configureTestingModule({
      providers: [
        { provide: AppPlugin, useValue: { addListener } },
        { provide: ContactsPlugin, useValue: plugin },
      ],
    });
  });

  it('becomes a list of numbers, each person with a number once', async () => {
    const person = (display: string | null, ...numbers: (string | null)[]) => ({
      name: { display },
      phones: numbers.map((number) => ({ number })),
    });
    // The blank and the missing number are skipped. The second Мария repeats both name and number
    // and is dropped, while Маша stays, because only the pair counts. An entry without a name goes
    // by its number as written, and one without phones adds nothing.
    plugin.getContacts.mockResolvedValue({
      contacts: [
        person('Мария', '89001112233', ' ', null),
        person('Маша', '+7 (900) 111-22-33'),
        person('Мария', '+7 900 111-22-33'),
        person(null, '8 (916) 123-45-67'),
        {},
      ],
    });
    expect(await TestBed.inject(ContactsService).getContactList()).toEqual([
      { name: 'Мария', phone: '79001112233' },
      { name: 'Маша', phone: '79001112233' },
      { name: '8 (916) 123-45-67', phone: '79161234567' },
    ]);
    // A refused phone book gives an empty list instead of an error, so the page can still take a
    // typed number.
    plugin.getContacts.mockRejectedValue(new Error('no permission'));
    expect(await TestBed.inject(ContactsService).getContactList()).toEqual([]);
  });

  // The customer's country decides how a number without a plus is read: for BY, the 80 in front
  // gives way to 375, yet 8 916 is still taken as Russian. A number with a plus keeps its own
  // code, even 961, which is in neither country of the list.
  it.each([
    ['RU', '8 916 123-45-67', '79161234567'],
    ['RU', '+961 3 123 456', '9613123456'],
    ['BY', '80291234567', '375291234567'],
    ['BY', '89161234567', '79161234567'],
  ])('reads, for a customer in %s, "%s" as %s', async (code, number, phone) => {
    const belarus = { code: 'BY', phone_code: '375', mask: '+375 (**) ***-**-**', name: '', image_url: '' };
    TestBed.inject(ValidateService).setCountriesInfo([russia, belarus]);
    TestBed.inject(ValidateService).setCountryCode(code);
    plugin.getContacts.mockResolvedValue({ contacts: [{ phones: [{ number }] }] });
    expect(await TestBed.inject(ContactsService).getContactList()).toEqual([{ name: number, phone }]);
  });

  it('asks whether it may be read each time that the customer comes back', async () => {
    const seen: string[] = [];
    TestBed.inject(ContactsService).contactPermissionStatus$.subscribe(({ contacts }) => seen.push(contacts));
    plugin.checkPermissions.mockResolvedValue({ contacts: 'denied' });
    changeAppState();
    // The subject gives its starting value on subscription, hence granted first. The check is
    // asynchronous, hence the wait.
    await vi.waitFor(() => expect(seen).toEqual(['granted', 'denied']));
  });
});
