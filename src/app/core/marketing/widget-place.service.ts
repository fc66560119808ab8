import { Injectable, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationEnd, Router } from '@angular/router';
import { filter } from 'rxjs';
import { GlobalWindowToken } from '../start/tokens';

/**
 * Gives marketing's pop-ups a place: over the page on which they were asked for, and beneath all that the app asks
 * itself, payments above all. On other pages they are out of sight, and with theirs they come back as they were left.
 */
@Injectable({ providedIn: 'root' })
export class WidgetPlaceService {
  private readonly globalWindow = inject(GlobalWindowToken);
  private readonly places = new Map<string, HTMLElement>();

  constructor() {
    inject(Router)
      .events.pipe(
        filter((event) => event instanceof NavigationEnd),
        takeUntilDestroyed(),
      )
      .subscribe(() => {
        for (const [path, place] of this.places) place.hidden = path !== this.path;
      });
  }

  private get path(): string {
    return this.globalWindow.location.hash.slice(1).split(/[?#]/, 1)[0];
  }

  getPlace(): HTMLElement {
    const known = this.places.get(this.path);
    if (known) return known;
    const { document } = this.globalWindow;
    const place = Object.assign(document.createElement('div'), { className: 'widget-place' });
    // All that comes later in the app lies above it.
    document.querySelector('ion-router-outlet')!.after(place);
    this.places.set(this.path, place);
    return place;
  }
}
