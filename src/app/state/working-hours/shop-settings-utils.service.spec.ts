import { TestBed } from '@angular/core/testing';
import type { SalePoint } from '../../core/api/records/sale-point';
import { ClockService } from '../../core/clock/clock.service';
import { ShopSettingsUtilsService } from './shop-settings-utils.service';

it('prepares an answer that comes from the cache once more as it did the first time', () => {
  const monday = new Date('2024-05-06T12:00:00').getTime();
  TestBed.configureTestingModule({ providers: [{ provide: ClockService, useValue: { now: () => monday } }] });
  const answer: SalePoint[] = [
    {
      id: 'tverskaya',
      name: 'Кафе на Тверской',
      order_time: {
        in_work: { mon: 1 },
        time_start_hours: { mon: '10' },
        time_start_minutes: { mon: '00' },
        time_end_hours: { mon: '14' },
        time_end_minutes: { mon: '00' },
      },
      order_time_additional: {
        in_work: { mon: 1 },
        time_start_hours: { mon: ['16'] },
        time_start_minutes: { mon: ['00'] },
        time_end_hours: { mon: ['20'] },
        time_end_minutes: { mon: ['00'] },
      },
    },
  ];
  const shopSettingsUtilsService = TestBed.inject(ShopSettingsUtilsService);

  const first = shopSettingsUtilsService.getWorkingTime(answer);
  const again = shopSettingsUtilsService.getWorkingTime(answer);

  expect(first[0].working_time_today?.period).toBe('Открыто с 10:00 до 14:00, с 16:00 до 20:00');
  expect(again).toEqual(first);
  // A list prepared twice has its hours once, too.
  expect(shopSettingsUtilsService.getWorkingTime(first)).toEqual(first);
});

it.each([
  ['Monday', '2027-01-04T10:00', 'Открыто с 09:00 до 14:00, с 15:00 до 21:00', true],
  ['the break', '2027-01-04T14:30', 'Открыто с 09:00 до 14:00, с 15:00 до 21:00', false],
  ['a day off', '2027-01-09T12:00', 'Сегодня не работает', false],
])('says on %s when a place is open, and whether it is now', (_, now, text, isOpen) => {
  TestBed.configureTestingModule({
    providers: [{ provide: ClockService, useValue: { now: () => new Date(now).getTime() } }],
  });
  const onWeekdays = (...values: string[]) =>
    Object.fromEntries(['mon', 'tue', 'wed', 'thu', 'fri'].map((day) => [day, values]));
  const order_time = {
    in_work: onWeekdays('1'),
    time_start_hours: onWeekdays('09', '15'),
    time_start_minutes: onWeekdays('00', '00'),
    time_end_hours: onWeekdays('14', '21'),
    time_end_minutes: onWeekdays('00', '00'),
  };
  const shopSettingsUtilsService = TestBed.inject(ShopSettingsUtilsService);
  const [known, unknown] = shopSettingsUtilsService.getWorkingTime([
    { id: '1', name: 'Кафе', order_time },
    { id: '2', name: 'Склад' },
  ]);
  expect(shopSettingsUtilsService.describeOpening(known)).toEqual({ isOpen, text });
  expect(shopSettingsUtilsService.describeOpening(unknown)).toBeNull();
});
