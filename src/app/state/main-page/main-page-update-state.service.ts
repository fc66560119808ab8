import { Injectable } from '@angular/core';
import { Subject } from 'rxjs';

/** Lets anybody who changed what the main page shows ask it to load its data again. */
@Injectable({ providedIn: 'root' })
export class MainPageUpdateStateService {
  readonly updateMainPageEvent$ = new Subject<void>();
  /** The same for changes that only may have happened: the page stays in view meanwhile. */
  readonly balanceMayHaveChanged$ = new Subject<void>();
}
