/*
 * Drives the city field through its real DOM with a faked ApiService, so the component, its state
 * service and the reading of the answer run together. show() has to come first, as it sets field
 * and input; type() then enters a text and returns the buttons drawn for it. The tests cover
 * choosing a city, loading again after a failure, and a city that can't be changed.
 */
import { inputBinding, outputBinding } from '@angular/core';
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { PATIENCE } from '../../../testing/patience';
import { ApiService } from '../../core/api/api.service';
import { AlertService } from '../../core/overlay/alert.service';
import { RequestDelayToken } from '../../core/start/tokens';
import { DropdownCityComponent } from './dropdown-city.component';

describe('DropdownCityComponent', () => {
  // The ids are numbers here, yet the tests give and expect strings such as '3': reading the
  // answer converts them.
  const city_list = [
    { id: 1, name: 'Москва' },
    { id: 2, name: 'Казань' },
    { id: 3, name: 'Рязань' },
  ];
  const profileCityList = vi.fn();
  const selected = vi.fn();
  let field: ComponentFixture<DropdownCityComponent>;
  let input: HTMLInputElement;

  async function show(inputs: Record<string, unknown>): Promise<void> {
    TestBed.configureTestingModule({
      providers: [
        { provide: ApiService, useValue: { profileCityList } },
        { provide: AlertService, useValue: { error: vi.fn() } },
        { provide: RequestDelayToken, useValue: 0 },
      ],
    });
    field = TestBed.createComponent(DropdownCityComponent, {
      bindings: [
        ...Object.entries({ cityIsEnabled: true, ...inputs }).map(([name, value]) =>
          inputBinding(name, () => value),
        ),
        outputBinding('cityIdSelected', selected),
      ],
    });
    // An element outside the document can't take the focus, and leaving the field is judged by
    // document.activeElement.
    document.body.append(field.nativeElement as HTMLElement);
    await field.whenStable();
    input = (field.nativeElement as HTMLElement).querySelector('input')!;
  }

  async function type(text: string): Promise<HTMLButtonElement[]> {
    input.focus();
    input.value = text;
    input.dispatchEvent(new Event('input'));
    await field.whenStable();
    return [...(field.nativeElement as HTMLElement).querySelectorAll('button')];
  }

  beforeEach(() => {
    vi.resetAllMocks();
    Element.prototype.scrollIntoView = vi.fn();
    profileCityList.mockResolvedValue({ success: true, city_list });
  });

  it('shows the given city and reports another one only when it is chosen', async () => {
    await show({ cityId: '1' });
    await vi.waitFor(() => expect(input.value).toBe('Москва'), PATIENCE);
    // Loading has already reported the given city '1', so those calls are wiped before the choice
    // is tested.
    selected.mockClear();

    const suggestions = await type('АЗАНЬ');
    expect(suggestions.map(({ textContent }) => textContent)).toEqual(['Казань']);
    input.blur();
    // What stands there is what will be sent.
    await vi.waitFor(() => expect(input.value).toBe('Москва'), PATIENCE);
    expect(selected).not.toHaveBeenCalled();

    // Both Казань and Рязань contain "зань", so index 1 is Рязань with id 3.
    (await type('зань'))[1].click();
    await field.whenStable();
    expect(selected).toHaveBeenCalledExactlyOnceWith('3');
    expect(input.value).toBe('Рязань');
  });

  it('loads the cities again for whoever comes back to the field after a failure', async () => {
    vi.spyOn(console, 'warn').mockReturnValue();
    profileCityList.mockRejectedValueOnce({ error_description: 'No connection' });
    await show({});
    // The warning marks the end of the failed load: a focus while it still runs would start no
    // second one.
    await vi.waitFor(() => expect(console.warn).toHaveBeenCalled(), PATIENCE);
    input.focus();
    await vi.waitFor(
      () => expect((field.nativeElement as HTMLElement).querySelectorAll('button')).toHaveLength(3),
      PATIENCE,
    );
  });

  it('lets nobody change a city that is fixed', async () => {
    await show({ cityId: '1', canChangeCity: false });
    input.focus();
    await field.whenStable();
    expect(input.readOnly).toBe(true);
    // A fixed city never gets a search text, so there are no suggestions even while the field has
    // the focus.
    expect((field.nativeElement as HTMLElement).querySelector('button')).toBeNull();
  });
});
