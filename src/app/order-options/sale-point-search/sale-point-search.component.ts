import { Component, input, model } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons/components';
import { closeCircle, searchOutline } from 'ionicons/icons';
import { ButtonsToggleComponent, type ButtonsToggleOption } from '../maps/buttons-toggle.component';

type View = 'map' | 'info';

/** What is looked for among sale points, and whether on a map or in a list. */
@Component({
  selector: 'app-sale-point-search',
  imports: [ButtonsToggleComponent, IonIcon],
  template: `
    <label class="search-field">
      <ion-icon name="search-outline" aria-hidden="true" />
      <input
        #field
        type="search"
        enterkeyhint="search"
        autocomplete="off"
        [attr.aria-label]="placeholder()"
        [placeholder]="placeholder()"
        [value]="search()"
        (input)="search.set(field.value)"
        (keydown.enter)="field.blur()"
      />
      @if (search()) {
        <button type="button" class="icon-button" aria-label="Очистить" (click)="search.set('')">
          <ion-icon name="close-circle" aria-hidden="true" />
        </button>
      }
    </label>
    <app-buttons-toggle
      [options]="buttonToggleOptions"
      [value]="isShowMap() ? 'map' : 'info'"
      (changeEvent)="isShowMap.set($event === 'map')"
    />
  `,
  styleUrl: './sale-point-search.component.scss',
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

  constructor() {
    addIcons({ closeCircle, searchOutline });
  }
}
