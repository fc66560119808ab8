import { Injectable } from '@angular/core';
import { Subject } from 'rxjs';

/** Lets anybody who changed what the main page shows ask it to load its data again. */
@Injectable({ providedIn: 'root' })
export class MainPageUpdateStateService {
  readonly updateMainPageEvent$ = new Subject<void>();
  /** Only perhaps there is something new: the page stays in view while it asks. */
  readonly balanceMayHaveChanged$ = new Subject<void>();
}
