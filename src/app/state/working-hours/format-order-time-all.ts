import type { DayCode, DayHours, WorkingHours } from '../../core/api/records/sale-point';

/** The same hours with a list for each day, as for a place that opens several times a day. */
export function formatOrderTimeAll(hours: WorkingHours | null | undefined): WorkingHours {
  return {
    ...(hours?.in_work && { in_work: hours.in_work }),
    time_start_hours: toLists(hours?.time_start_hours),
    time_start_minutes: toLists(hours?.time_start_minutes),
    time_end_hours: toLists(hours?.time_end_hours),
    time_end_minutes: toLists(hours?.time_end_minutes),
  };
}

function toLists(table: DayHours = {}): DayHours {
  const days = Object.entries(table) as [DayCode, string | string[]][];
  return Object.fromEntries(days.map(([day, value]) => [day, [value].flat()]));
}
