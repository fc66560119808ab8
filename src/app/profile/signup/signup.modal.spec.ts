/*
 * Drives the real sign-up form through its date and time fields, with the services around it
 * replaced by small fakes. It follows one session: the first proposal, a later day, the way back
 * to the first day, and a booking. After each stage the same four values are compared, so a limit
 * that has moved by mistake would show.
 */
import { TestBed } from '@angular/core/testing';
import { By } from '@angular/platform-browser';
import { ApiService } from '../../core/api/api.service';
import { ClockService } from '../../core/clock/clock.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { DateFieldComponent } from '../../core/overlay/date-field.component';
import { SignupSettingsStateService } from '../../state/signup-settings/signup-settings-state.service';
import { SignupModal } from './signup.modal';

it('keeps every free day bookable, whatever days were looked at and booked', async () => {
  const signUp = vi.fn(async () => ({ success: true }));
  // Months count from 0, so this is 30 April. At 18:50 no free time is left before 20:00, and the
  // first slot is 10:00 on 1 May.
  const evening = new Date(2024, 3, 30, 18, 50).getTime();
  // Confirming answers yes at once, so a click on the button goes straight on to sending. No list
  // is opened here, which is why an empty object can stand for the navigation.
  TestBed.configureTestingModule({
    providers: [
      { provide: AlertService, useValue: { alert: vi.fn(), confirm: async () => true } },
      { provide: ApiService, useValue: { signUp } },
      { provide: ClockService, useValue: { now: () => evening } },
      { provide: NavigationService, useValue: {} },
    ],
  });
  // Has to come before the form is created, because the form reads the hours in its field
  // initialisers.
  TestBed.inject(SignupSettingsStateService).setData({
    time_from: '10:00',
    time_till: '20:00',
    time_step: 30,
  });
  const form = TestBed.createComponent(SignupModal);
  await form.whenStable();
  // Relies on the order in the template: the date field first, then the time field.
  const [date, time] = form.debugElement
    .queryAll(By.directive(DateFieldComponent))
    .map(({ componentInstance }) => componentInstance as DateFieldComponent);
  // The earliest day, the chosen day, the first time on offer and the chosen time.
  const shown = () => [date.min(), date.value(), time.times()?.[0], time.value()];
  const choose = async (field: DateFieldComponent, value: string) => {
    field.selectDateEvent.emit(value);
    await form.whenStable();
  };
  const tomorrow = ['2024-05-01', '2024-05-01', '10:00', '10:00'];
  expect(shown()).toEqual(tomorrow);

  // The later day keeps the chosen 12:30 but offers its times from 10:00 on. Going back to the
  // first day puts the time back to the first slot.
  await choose(time, '12:30');
  await choose(date, '2024-05-07');
  expect(shown()).toEqual(['2024-05-01', '2024-05-07', '10:00', '12:30']);
  await choose(date, '2024-05-01');
  expect(shown()).toEqual(tomorrow);

  (form.nativeElement as HTMLElement).querySelector<HTMLElement>('footer > button')?.click();
  await form.whenStable();
  // Month and day are sent without leading zeros, and an empty number of guests as null.
  expect(signUp).toHaveBeenCalledWith(expect.objectContaining({ datetime: '2024-5-1 10:00', person: null }));
  expect(shown()).toEqual(tomorrow);
});
