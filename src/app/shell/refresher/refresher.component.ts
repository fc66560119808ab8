import { Component, input, output } from '@angular/core';

@Component({ selector: 'app-refresher', template: '' })
export class RefresherComponent {
  /** How far to pull, in pixels, until letting go refreshes the page. */
  readonly threshold = input(150);
  /** Pages allow it while they are scrolled to the top. */
  readonly allowRefresher = input(true);
  readonly onRefresh = output<{ target: RefresherComponent }>();

  hideRefresher(): void {}
}
