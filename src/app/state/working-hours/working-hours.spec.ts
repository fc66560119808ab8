import type { SalePoint, WorkingHours } from '../../core/api/records/sale-point';
import { getDeliveryTime } from './delivery-windows';
import { mergeOrderTimes } from './merge-order-times';
import { getWorkingTimeToday } from './working-time-today';

type DayValue = string | string[];

/** Monday's hours: its periods as "10:00-14:00", as lists when there is more than one or when asked for. */
function monday(periods: string, isList = periods.includes(',')): WorkingHours {
  const texts = periods.split(',').map((period) => period.match(/(\d\d|--):(\d\d|--)-(\d\d|--):(\d\d|--)/)!);
  const mon = (part: number): { mon: DayValue } => {
    const values = texts.map((text) => text[part]);
    return { mon: isList ? values : values[0] };
  };
  return {
    in_work: { mon: 1 },
    time_start_hours: mon(1),
    time_start_minutes: mon(2),
    time_end_hours: mon(3),
    time_end_minutes: mon(4),
  };
}

const words = { open: 'Открыто', from: 'с', to: 'до' };

describe('additional hours', () => {
  const main: SalePoint['order_time'] = monday('10:00-14:00');

  it('follow the main ones of the same day, and leave both tables as they were', () => {
    const before = JSON.stringify(main);
    const more = monday('16:00-20:00', true);
    expect(mergeOrderTimes(JSON.stringify(main), more)).toEqual(monday('10:00-14:00,16:00-20:00'));
    mergeOrderTimes(main, more);
    expect(JSON.stringify(main)).toBe(before);
  });

  it.each<[string, SalePoint['order_time_additional']]>([
    ['none', null],
    ['one period as single texts', monday('16:00-20:00')],
    ['no working day', { ...monday('16:00-20:00', true), in_work: {} }],
    ['a text that is no table', 'closed'],
  ])('change nothing with %s', (_, additional) => {
    expect(mergeOrderTimes(main, additional)).toEqual(main);
  });
});

describe('order windows of a day', () => {
  it.each<[string, object]>([
    [
      '09:00-13:00,14:00-23:00',
      {
        delivery_time_parts: [
          { delivery_time_from: '09:00:00', delivery_time_till: '13:00:59' },
          { delivery_time_from: '14:00:00', delivery_time_till: '23:00:59' },
        ],
        delivery_time_from: '09:00:00',
        delivery_time_till: '23:00:59',
      },
    ],
    // Open around the clock.
    [
      '--:-----:--',
      { delivery_time_parts: false, delivery_time_from: '00:00:00', delivery_time_till: '23:59:59' },
    ],
    // Midnight is the latest end, and so is an end after it.
    ['10:00-00:00,12:00-23:30', { delivery_time_from: '10:00:00', delivery_time_till: '00:00:59' }],
    ['10:00-14:00,18:00-02:00', { delivery_time_from: '10:00:00', delivery_time_till: '02:00:59' }],
    ['10:00-23:59,00:00-02:00', { delivery_time_from: '10:00:00', delivery_time_till: '02:00:59' }],
    ['10:00-21:30,10:00-21:00', { delivery_time_from: '10:00:00', delivery_time_till: '21:30:59' }],
  ])('%s', (periods, expected) => {
    expect(getDeliveryTime(monday(periods), ['mon', 'tue'])).toEqual({
      mon: expect.objectContaining(expected) as unknown,
      tue: null,
    });
  });
});

describe("today's hours", () => {
  it.each([
    ['10:00-22:00', 'Открыто с 10:00 до 22:00', '10:00 - 22:00', false],
    [
      '10:00-14:00,15:00-22:00',
      'Открыто с 10:00 до 14:00, с 15:00 до 22:00',
      'с 10:00 - 14:00, с 15:00 - 22:00',
      false,
    ],
    ['10:00-14:00,14:00-18:00,18:00-22:00', 'Открыто с 10:00 до 22:00', 'с 10:00 - 22:00', false],
    ['10:00-23:59,00:00-02:00', 'Открыто с 10:00 до 02:00', 'с 10:00 - 02:00', false],
    ['--:-----:--', 'Открыто с --:-- до --:--', '--:-- - --:--', true],
  ])('%s', (periods, period, shortPeriod, isAllDay) => {
    expect(getWorkingTimeToday(monday(periods), 'mon', words)).toEqual({
      period,
      shortPeriod,
      is_all_day: isAllDay,
      working_today: true,
      available_hours: false,
    });
  });

  it('are empty on a day off and without a table', () => {
    const closed = { period: '', shortPeriod: '', working_today: false };
    expect(getWorkingTimeToday(monday('10:00-22:00'), 'tue', words)).toMatchObject(closed);
    expect(getWorkingTimeToday({}, 'mon', words)).toMatchObject(closed);
  });
});
