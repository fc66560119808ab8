import { Component, computed, input, model } from '@angular/core';
import { SearchBarComponent } from '../search-bar/search-bar.component';
import { SearchListComponent } from '../search-list/search-list.component';

/** The search in the menu. What it finds takes the place of the page's own list. */
@Component({
  selector: 'app-menu-search',
  imports: [SearchBarComponent, SearchListComponent],
  template: `
    <app-search-bar [placeholder]="placeholder()" [(text)]="text" [(isFocused)]="isFocused" />
    @if ($search(); as search) {
      <app-search-list [search]="search" [isSearchFocus]="isFocused()" />
    }
  `,
  // Both stand among the blocks of the page.
  styles: ':host { display: contents }',
})
export class MenuSearchComponent {
  readonly placeholder = input('');
  readonly text = model('');
  readonly isFocused = model(false);
  protected readonly $search = computed(() => this.text().trim());
}
