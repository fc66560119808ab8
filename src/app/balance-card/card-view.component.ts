import { Component, computed, input } from '@angular/core';
import type { CardBlockBase } from './card-block.base';
import type { CardView } from './card-view';
import { CardZoneComponent } from './card-zone.component';

/** Draws any brand's card from its record. */
@Component({
  selector: 'app-card-view',
  imports: [CardZoneComponent],
  template: `
    @let face = $face();
    <app-card-zone class="face" [class.overlaid]="!!face.below?.tap" [card]="card()" [zone]="face" />
    @if (face.below; as below) {
      <app-card-zone class="below" [card]="card()" [zone]="below" />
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
  readonly card = input.required<CardBlockBase & { readonly view: CardView }>();

  protected readonly $face = computed((): CardView => {
    const { data, view } = this.card();
    if (data().isLoggedIn) return view;
    return { ...(view.guest ?? { picture: 'auth_block' }), tap: 'login' };
  });
}
