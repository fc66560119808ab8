/*
 * Renders a short line telling the customer that his position is being looked for, or that it
 * could not be had. The first message wins while a request runs, and once a position exists the
 * element is empty.
 */
import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { GeolocationService } from './geolocation.service';
import { YandexMapsService } from './yandex-maps.service';

/** At the end of a list of places: why they are not in the order of their distance. */
@Component({
  selector: 'app-position-note',
  imports: [VarTextPipe],
  template: `
    @if (yandexMapsService.gettingLocation) {
      {{ 'organizationSalePointList.gettingLocationMessage' | var_text }}
    } @else if (!$position()) {
      {{ 'modal.salePointFullInfo.errorLocation' | var_text }}. Разрешите доступ к нему, и ближайшие места
      будут первыми
    }
  `,
  styles: `
    :host {
      color: var(--color-text-muted);
      font-size: var(--text-s);
      text-align: center;
      text-wrap: balance;
    }
  `,
})
export class PositionNoteComponent {
  /**
   * The getter behind `gettingLocation` reads a signal, so the template follows it without a
   * subscription.
   */
  protected readonly yandexMapsService = inject(YandexMapsService);
  /**
   * Undefined before the first emission and null without a position; the template treats both as
   * no position.
   */
  protected readonly $position = toSignal(inject(GeolocationService).position);
}
