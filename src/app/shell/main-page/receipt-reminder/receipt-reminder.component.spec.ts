/*
 * Runs the reminder through five page openings on four days and records which of them ask. The
 * clock reads a variable day, and the map behind the storage outlives each component, so the
 * limits must come from what was stored.
 */
import { TestBed } from '@angular/core/testing';
import { ClockService } from '../../../core/clock/clock.service';
import { NavigationService } from '../../../core/navigation/navigation.service';
import { StorageService } from '../../../core/storage/storage.service';
import { ReceiptReminderComponent } from './receipt-reminder.component';

it('asks once a day, on three days at most', async () => {
  const stored = new Map<string, string>();
  let day = 1;
  const profileEdit = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      { provide: ClockService, useValue: { now: () => new Date(2027, 2, day).getTime() } },
      { provide: NavigationService, useValue: { profileEdit } },
      {
        provide: StorageService,
        useValue: {
          get: async (key: string) => ({ value: stored.get(key) ?? null }),
          // Kept as text, so the component has to turn 1 back from '1'.
          set: async (key: string, value: unknown) => void stored.set(key, String(value)),
        },
      },
    ],
  });
  const asksOn = async (today: number) => {
    day = today;
    const reminder = TestBed.createComponent(ReceiptReminderComponent);
    await reminder.whenStable();
    // A timer turn comes after the pending promise steps, so the chain of storage reads and writes
    // has finished before the picture is looked for.
    await new Promise((resolve) => setTimeout(resolve));
    await reminder.whenStable();
    const element = reminder.nativeElement as HTMLElement;
    const isAsked = !!element.querySelector('img');
    element.querySelector<HTMLElement>('.close')?.click();
    await reminder.whenStable();
    expect(element.querySelector('img')).toBeNull();
    return isAsked;
  };
  // The second opening on day 1 is stopped by the stored day, day 4 by the count of three.
  expect([await asksOn(1), await asksOn(1), await asksOn(2), await asksOn(3), await asksOn(4)]).toEqual([
    true,
    false,
    true,
    true,
    false,
  ]);
  expect(profileEdit).not.toHaveBeenCalled();
});
