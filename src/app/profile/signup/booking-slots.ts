/** When a visit begins, as the clock on the wall has it: YYYY-MM-DD and HH:MM. */
export interface Slot {
  date: string;
  time: string;
}

const twoDigits = (value: number) => String(value).padStart(2, '0');

/** The hours that can be booked, in the order of the evening: one that ends past midnight goes on with "00". */
export function getHoursOptions(timeFrom: string | null, timeTill: string | null): string[] {
  const [from, till] = timeFrom && timeTill ? [timeFrom, timeTill].map((time) => parseInt(time, 10)) : [0, 0];
  const count = (till - from + 24) % 24 || 24;
  const first = from === till ? 0 : from;
  return Array.from({ length: count }, (_, place) => twoDigits((first + place) % 24));
}

export function getMinutesOptions(step: number): string[] {
  return Array.from({ length: Math.ceil(60 / step) }, (_, place) => twoDigits(place * step));
}

export function getNextDay(date: string): string {
  const day = new Date(`${date}T00:00:00Z`);
  day.setUTCDate(day.getUTCDate() + 1);
  return day.toISOString().slice(0, date.length);
}

/** What the form proposes: about an hour ahead while the house is open, else its first free time. */
export function getNearestDate(hours: string[], minutes: string[], now: string, date: string): Slot {
  const [hour, minute] = now.split(':');
  const [opening] = hours;
  const nextMinute = minutes.find((option) => option >= minute);
  if (hour <= opening && nextMinute) return { date, time: `${opening}:${nextMinute}` };

  const isLateInHour = hour > opening && !nextMinute;
  const nextHour = hours.find((option) => Number(option) > Number(hour) + (isLateInHour ? 1 : 0));
  return nextHour
    ? { date, time: `${nextHour}:${nextMinute ?? minutes[0]}` }
    : { date: getNextDay(date), time: `${opening}:${minutes[0]}` };
}
