/*
 * Collects a day, a time, a place and some wishes, and sends them as one request after the
 * customer has confirmed. The offered hours are fixed when the form is created, while $first, the
 * earliest slot, is worked out again on a change of date and after a booking. $slot hangs on
 * $first and falls back to it at each such renewal, so code that wants to keep a chosen time has
 * to set it again afterwards. submit guards the way to send, which empties the form on success.
 */
import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import type { SalePoint } from '../../core/api/records/sale-point';
import { ClockService } from '../../core/clock/clock.service';
import { FieldComponent } from '../../core/field/field.component';
import { RequiredMarkComponent } from '../../core/field/required-mark.component';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { DateFieldComponent } from '../../core/overlay/date-field.component';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { LibraryFunctionService } from '../../state/library/library-function.service';
import { SignupSettingsStateService } from '../../state/signup-settings/signup-settings-state.service';
import { type Slot, getHoursOptions, getMinutesOptions, getNearestDate, getNextDay } from './booking-slots';

/** Minutes from one offered time to the next in a house that takes any: nobody would propose 13:07. */
const USUAL_STEP = 30;

/**
 * A shared starting value: wish copies it and does not write into it, so it can be set again after
 * a booking. The cast keeps the type open for a string.
 */
const emptyWishes = { service: null as string | null, person: '', comment: '' };
const noPlace: { id: string | null; name: string } = { id: null, name: '' };

/** Asks the house for a table, or for one of its services. A manager answers by phone. */
@MarketingPageVisit('signup-modal')
@Component({
  selector: 'app-signup-modal',
  imports: [DateFieldComponent, FieldComponent, RequiredMarkComponent, SheetComponent, VarTextPipe],
  templateUrl: './signup.modal.html',
})
export class SignupModal {
  private readonly alertService = inject(AlertService);
  private readonly apiService = inject(ApiService);
  private readonly clockService = inject(ClockService);
  private readonly libraryFunctionService = inject(LibraryFunctionService);
  private readonly navigationService = inject(NavigationService);
  private readonly signupSettingsStateService = inject(SignupSettingsStateService);
  private readonly variablesStateService = inject(VariablesStateService);

  /**
   * Entries that are empty or consist of blanks are left out.
   */
  protected readonly services = this.signupSettingsStateService.serviceList.filter((service) =>
    service.trim(),
  );
  protected readonly isAddressRequired = this.signupSettingsStateService.isAddressRequired;
  private readonly hours = getHoursOptions(
    this.signupSettingsStateService.timeFrom,
    this.signupSettingsStateService.timeTill,
  );
  /**
   * Used for the proposal, while $times holds what may be chosen. Without a step of its own the
   * house is offered 13:00 or 13:30 first, though each minute can be picked.
   */
  private readonly minutes = getMinutesOptions(this.signupSettingsStateService.timeStep || USUAL_STEP);
  /**
   * From 10:00 to 20:00 with a step of 30 this makes 10 * 2 = 20 times, the last being 19:30.
   * Without a step it is 60 for each hour.
   */
  private readonly times = this.hours.flatMap((hour) =>
    getMinutesOptions(this.signupSettingsStateService.timeStep || 1).map((minute) => `${hour}:${minute}`),
  );

  /** Nothing before this can be booked. */
  protected readonly $first = signal(this.findFirstSlot());
  /**
   * Can be set by hand, yet returns to $first whenever that is set. findFirstSlot builds a new
   * object each time, so this happens even when day and time are the same as before.
   */
  protected readonly $slot = linkedSignal<Slot>(() => this.$first());
  /**
   * The first day begins at the first free time, later days at the opening. Both sides are padded
   * to two digits, so comparing them as strings gives the order of the clock.
   */
  protected readonly $times = computed(() => {
    const { date, time } = this.$first();
    return this.$slot().date === date ? this.times.filter((option) => option >= time) : this.times;
  });
  /**
   * One year after the first day: 2024-05-01 gives 2025-05-01. Month and day stay strings and keep
   * their zeros.
   */
  protected readonly $maxDate = computed(() => {
    const [year, ...day] = this.$first().date.split('-');
    return [Number(year) + 1, ...day].join('-');
  });

  protected readonly $salePoint = signal(noPlace);
  protected readonly $wishes = signal(emptyWishes);
  /**
   * Set by submit when a required place is missing, and cleared as soon as one is chosen.
   */
  protected readonly $isPlaceMissing = signal(false);
  protected readonly $isSending = signal(false);

  protected async selectAddress(): Promise<void> {
    const point = await this.navigationService.openSalePointListModal<SalePoint>({
      currentSalePointId: this.$salePoint().id,
    });
    // Closing the list without a choice leaves the earlier place as it was.
    if (!point?.id) return;
    this.$salePoint.set({ id: point.id, name: point.name ?? '' });
    this.$isPlaceMissing.set(false);
  }

  /**
   * If the list is closed without an answer, the result is neither null nor a string and the
   * earlier service stays.
   */
  protected async selectService(): Promise<void> {
    const service = await this.navigationService.openSignupServiceListModal<string | null>({
      signupServiceList: this.services,
      selectedService: this.$wishes().service,
    });
    // Null means that the customer wants none of the services.
    if (service === null || typeof service === 'string') this.wish({ service });
  }

  protected wish(change: Partial<typeof emptyWishes>): void {
    this.$wishes.update((wishes) => ({ ...wishes, ...change }));
  }

  /**
   * The cleaned text is written back into the field, so that what is seen and what is kept agree:
   * "2x5" becomes "25" and "012" becomes "12".
   */
  protected writePerson(field: HTMLInputElement): void {
    // Digits only, and no leading 0: a table for nobody can't be booked.
    field.value = field.value.replace(/\D|^0+/g, '');
    this.wish({ person: field.value });
  }

  protected onDateChange(date: string): void {
    // Must be read before $first is set, since that puts $slot back to the first slot and the
    // chosen time would be lost. A later day then gets this time again; the first day, or one
    // before it, stays with the first slot.
    const { time } = this.$slot();
    // Worked out anew, since the form may have been open for long.
    this.$first.set(this.findFirstSlot());
    if (date > this.$first().date) this.$slot.set({ date, time });
  }

  protected async submit(): Promise<void> {
    // A second tap while the question or the request is open does nothing. The flag is released
    // below, after whichever branch was taken.
    if (this.$isSending()) return;
    this.$isSending.set(true);
    if (this.isAddressRequired && !this.$salePoint().id) {
      this.$isPlaceMissing.set(true);
      await this.alertService.error(
        this.variablesStateService.getVariable('modal.signup.error.addressRequired'),
      );
    } else if (await this.alertService.confirm(this.question('questionModal'))) {
      await this.send();
    }
    this.$isSending.set(false);
  }

  /**
   * Deals with its own failure: the message is shown and the method returns before the resets, so
   * the customer can try again with what he has written.
   */
  private async send(): Promise<void> {
    const { comment, person, service } = this.$wishes();
    const { date, time } = this.$slot();
    // Number drops the leading zeros, so "2024-05-01" at 10:00 is sent as "2024-5-1 10:00".
    const [year, month, day] = date.split('-').map(Number);
    try {
      await this.apiService.signUp({
        datetime: `${year}-${month}-${day} ${time}`,
        comment,
        service,
        salePointId: this.$salePoint().id,
        person: Number(person) || null,
      });
    } catch (failure) {
      await this.alertService.error(failure);
      return;
    }
    const { header, message } = this.question('postModal');
    // Not awaited, so the form is emptied while the message is still open.
    void this.alertService.alert(header, message);
    this.$salePoint.set(noPlace);
    this.$wishes.set(emptyWishes);
    // Also brings $slot back, so the next booking starts from the first free time as of now.
    this.$first.set(this.findFirstSlot());
  }

  /**
   * Serves both the question before sending and the message after it: "postModal" reads
   * reservation.postModal.header and reservation.postModal.text.
   */
  private question(name: string) {
    const text = (part: string) => this.variablesStateService.getVariable(`reservation.${name}.${part}`);
    return { header: text('header'), message: text('text') };
  }

  /**
   * Day and time come from the same reading of the clock, so they can't fall on two sides of
   * midnight. toTimeString starts with the local time, of which the first five characters are
   * kept, such as "18:50". With a delay of a day the same time is looked for from tomorrow on: at
   * 12:20, open from 10:00 to 20:00 in steps of 30, that is tomorrow at 13:30.
   */
  private findFirstSlot(): Slot {
    const now = new Date(this.clockService.now());
    const today = this.libraryFunctionService.convertBirthDate(now);
    const firstDay = this.signupSettingsStateService.delayType === 'next_day' ? getNextDay(today) : today;
    return getNearestDate(this.hours, this.minutes, now.toTimeString().slice(0, 'HH:MM'.length), firstDay);
  }
}
