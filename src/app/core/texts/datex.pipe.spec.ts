/*
 * Checks the reading of backend dates from both ends: through `DatexPipe`, which shows a moment in
 * the phone's zone, and through `readDay`, which must give one calendar day in every zone tried.
 */
import { readDay } from './backend-date';
import { DatexPipe } from './datex.pipe';

describe('DatexPipe', () => {
  // Ten hours ahead of UTC, so a text with an offset shows another hour or even another day: 14:07
  // at -05:30 is 19:37 UTC and 05:37 on the 6th here.
  beforeEach(() => vi.stubEnv('TZ', 'Asia/Vladivostok'));
  afterEach(() => vi.unstubAllEnvs());

  it.each([
    ['2024-03-05', '05.03 00:00:00.000'],
    ['20240305 1407', '05.03 14:07:00.000'],
    [' 2024-03-05 14:07:09 ', '05.03 14:07:09.000'],
    ['2024-03-05T14:07:09.0625Z', '06.03 00:07:09.063'],
    ['2024-03-05 01:30:00+03', '05.03 08:30:00.000'],
    ['2024-03-05 14:07-0530', '06.03 05:37:00.000'],
    ['Tue, 05 Mar 2024 14:07:09 GMT', '06.03 00:07:09.000'],
    ['2024/03/05 14:07', '05.03 14:07:00.000'],
  ])('reads "%s" as the backend means it', (text, shown) => {
    expect(new DatexPipe('en-US').transform(text, 'dd.MM HH:mm:ss.SSS')).toBe(shown);
  });

  it('leaves everything else to the usual reading', () => {
    const pipe = new DatexPipe('en-US');
    expect(pipe.transform(new Date(2024, 2, 5))).toBe('Mar 5, 2024');
    expect(pipe.transform(null)).toBeNull();
    expect(() => pipe.transform('2024-03-05+03')).toThrow();
  });
});

it.each([
  '1990-05-17',
  '1990-05-17 00:00:00',
  '1990-05-17T00:00:00+03:00',
  '1990-05-17 00:00:00 +0300',
  '1990-05-17 00:00:00 UTC',
  '1990-5-17 0:00',
  '1990-05-16T21:00:00.000Z',
  'Thu, 17 May 1990 00:00:00 GMT',
  'Thu, 17 May 1990 00:00:00 +0300',
  '17 May 1990',
])('knows a birthday by "%s", wherever the phone is', (sent) => {
  // One zone lies ahead of UTC and one behind, so a day taken from the phone's own clock would
  // slip in one of them.
  for (const zone of ['Asia/Vladivostok', 'America/New_York']) {
    vi.stubEnv('TZ', zone);
    expect(readDay(sent)).toBe('1990-05-17');
  }
  vi.unstubAllEnvs();
});
