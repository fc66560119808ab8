/*
 * Draws a search field and, while the maps script is available, a toggle between map and list. The
 * text and the chosen view are two-way models, so the parent holds both and sees each change made
 * here. When the script is reported missing while the map is chosen, an effect switches the parent
 * to the list, and a note takes the place of the toggle.
 */
import { Component, effect, inject, input, model, signal } from '@angular/core';
import { SearchBarComponent } from '../../catalogue/search-bar/search-bar.component';
import { ButtonsToggleComponent, type ButtonsToggleOption } from '../maps/buttons-toggle.component';
import { MapsScriptService } from '../maps/maps-script.service';
import { NoMapNoteComponent } from '../maps/no-map-note.component';

type View = 'map' | 'info';

/** What is looked for among sale points, and whether on a map or in a list. */
@Component({
  selector: 'app-sale-point-search',
  imports: [ButtonsToggleComponent, NoMapNoteComponent, SearchBarComponent],
  template: `
    <app-search-bar role="none" [placeholder]="placeholder()" [(text)]="search" />
    @if (!mapsScriptService.$isMissing()) {
      <app-buttons-toggle
        [options]="buttonToggleOptions"
        [value]="isShowMap() ? 'map' : 'info'"
        (changeEvent)="isShowMap.set($event === 'map')"
      />
    } @else if ($isMapMissed()) {
      <app-no-map-note />
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      gap: var(--space-8);
    }

    app-search-bar {
      flex: 1;
      min-width: 0;
    }

    app-no-map-note {
      flex-basis: 100%;
    }
  `,
  host: { role: 'search' },
})
export class SalePointSearchComponent {
  readonly placeholder = input.required<string>();
  readonly search = model.required<string>();
  readonly isShowMap = model.required<boolean>();

  protected readonly mapsScriptService = inject(MapsScriptService);
  /**
   * Not set back here: the note has to stay once isShowMap has become false, so it can't be
   * derived from isShowMap.
   */
  protected readonly $isMapMissed = signal(false);
  protected readonly buttonToggleOptions: ButtonsToggleOption<View>[] = [
    { value: 'map', icon: 'location-outline' },
    { value: 'info', icon: 'list-outline' },
  ];

  constructor() {
    effect(() => {
      // Someone who has the list open misses no map and gets no note. The write to isShowMap below
      // runs the effect once more, and that run ends here.
      if (!this.mapsScriptService.$isMissing() || !this.isShowMap()) return;
      this.$isMapMissed.set(true);
      this.isShowMap.set(false);
    });
  }
}
