import { Injectable } from '@angular/core';

/** The present time. Rules about hours and expiry ask here, so that a test or the demo can set the clock. */
@Injectable({ providedIn: 'root' })
export class ClockService {
  /** In milliseconds since 1970. */
  now(): number {
    return Date.now();
  }
}
