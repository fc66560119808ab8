/*
 * Picks what the card's record shows to a guest or to a customer and hands it to one zone for the
 * face, and to a second where the record has a part below. It follows the signals of the card, so
 * a login or a new group changes the view by itself.
 */
import { Component, computed, input } from '@angular/core';
import type { CardBlockBase } from './card-block.base';
import type { CardData, CardView } from './card-view';
import { CardZoneComponent } from './card-zone.component';

/** A card, with a function for a view that follows the customer's loyalty group. */
type ViewedCard = CardBlockBase & { readonly view: CardView | ((data: CardData) => CardView) };

/** Draws any brand's card from its record. */
@Component({
  selector: 'app-card-view',
  imports: [CardZoneComponent],
  template: `
    @let face = $face();
    <app-card-zone
      class="face"
      [class.overlaid]="face.below?.edge === 'over' || face.below?.edge === 'across'"
      [card]="card()"
      [zone]="face"
    />
    @if (face.below; as below) {
      <app-card-zone class="below" [class]="below.edge" [card]="card()" [zone]="below" />
    }
  `,
  styles: `
    :host {
      display: block;
      isolation: isolate;
      container-type: inline-size;
    }
  `,
})
export class CardViewComponent {
  readonly card = input.required<ViewedCard>();

  protected readonly $face = computed((): CardView => {
    // The view is called apart from its card, so such a function can't rely on "this".
    const { data, view } = this.card();
    const { guest = { picture: 'auth_block' }, ...member } = typeof view === 'function' ? view(data()) : view;
    // The box is a default that the record may override, while the tap comes last, so a guest's
    // face always leads to the login.
    return { box: 'accent', ...(data().isLoggedIn ? member : { ...guest, tap: 'login' }) };
  });
}
