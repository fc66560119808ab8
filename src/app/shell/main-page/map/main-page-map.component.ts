import { Component, input } from '@angular/core';
import { Observable } from 'rxjs';

@Component({ selector: 'main-page-map', template: '' })
export class MainPageMapComponent {
  /** A change to true loads the chosen city's sale points anew. */
  readonly updateMainMap = input(false);
  /** Each value fits the map to its view again. */
  readonly updateMap = input.required<Observable<boolean>>();
}
