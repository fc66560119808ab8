import { Injectable } from '@angular/core';

/** What the phone's back button does besides moving back through the pages. */
@Injectable({ providedIn: 'root' })
export class HardwareBackService {
  /** Called once at start; listens for the rest of the run. */
  enable(): void {}
}
