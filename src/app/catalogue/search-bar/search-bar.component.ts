import { Component, input, model } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons/components';
import { closeCircle, searchOutline } from 'ionicons/icons';

/** The field in which customers search the menu. */
@Component({
  selector: 'app-search-bar',
  imports: [IonIcon],
  template: `
    <div class="search-field" role="search">
      <ion-icon name="search-outline" aria-hidden="true" />
      <input
        #field
        type="search"
        enterkeyhint="search"
        autocomplete="off"
        [attr.aria-label]="placeholder()"
        [placeholder]="placeholder()"
        [value]="text()"
        (input)="text.set(field.value)"
        (keydown.enter)="field.blur()"
        (focus)="isFocused.set(true)"
        (blur)="isFocused.set(false)"
      />
      @if (text()) {
        <button type="button" class="icon-button" aria-label="Очистить" (click)="text.set('')">
          <ion-icon name="close-circle" aria-hidden="true" />
        </button>
      }
    </div>
  `,
  styles: `
    .search-field {
      padding-inline-end: 0;
    }

    input::-webkit-search-cancel-button {
      display: none;
    }
  `,
})
export class SearchBarComponent {
  readonly placeholder = input('');
  readonly text = model('');
  readonly isFocused = model(false);

  constructor() {
    addIcons({ closeCircle, searchOutline });
  }
}
