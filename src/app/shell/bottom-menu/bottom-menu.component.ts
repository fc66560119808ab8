import { Component, input } from '@angular/core';

@Component({ selector: 'app-bottom-menu', template: '' })
export class BottomMenuComponent {
  /** The action of the entry that the page belongs to. */
  readonly action = input('');
}
