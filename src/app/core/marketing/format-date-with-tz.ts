const twoDigits = (value: number) => String(value).padStart(2, '0');

/** What the customer's clock shows, and how far it is ahead of Greenwich: 2024-03-05T09:07:03+03:00. */
export function formatDateWithTZ(date: Date): string {
  const ahead = -date.getTimezoneOffset();
  const clock = new Date(date.getTime() + ahead * 60_000).toISOString().slice(0, 19);
  const distance = Math.abs(ahead);
  return `${clock}${ahead < 0 ? '-' : '+'}${twoDigits(Math.floor(distance / 60))}:${twoDigits(distance % 60)}`;
}
