import { Component, input, model } from '@angular/core';
import { SearchBarComponent } from '../../catalogue/search-bar/search-bar.component';
import { ButtonsToggleComponent, type ButtonsToggleOption } from '../maps/buttons-toggle.component';

type View = 'map' | 'info';

/** What is looked for among sale points, and whether on a map or in a list. */
@Component({
  selector: 'app-sale-point-search',
  imports: [ButtonsToggleComponent, SearchBarComponent],
  template: `
    <app-search-bar role="none" [placeholder]="placeholder()" [(text)]="search" />
    <app-buttons-toggle
      [options]="buttonToggleOptions"
      [value]="isShowMap() ? 'map' : 'info'"
      (changeEvent)="isShowMap.set($event === 'map')"
    />
  `,
  styles: `
    :host {
      display: flex;
      gap: var(--space-8);
    }

    app-search-bar {
      flex: 1;
      min-width: 0;
    }
  `,
  host: { role: 'search' },
})
export class SalePointSearchComponent {
  readonly placeholder = input.required<string>();
  readonly search = model.required<string>();
  readonly isShowMap = model.required<boolean>();

  protected readonly buttonToggleOptions: ButtonsToggleOption<View>[] = [
    { value: 'map', icon: 'location-outline' },
    { value: 'info', icon: 'list-outline' },
  ];
}
