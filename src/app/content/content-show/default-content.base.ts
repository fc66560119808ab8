/*
 * Catches clicks on the host element and passes them to `MarkedElementsService` with the article's
 * sale point, the titles and the subclass's `place`. Clicks before the article has loaded are
 * ignored.
 */
import { Directive, inject } from '@angular/core';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { MarkedElementsService, type TextPlace } from '../custom-content/marked-elements.service';
import { placeOf } from './content-item';
import { ContentShowStateService } from './content-show-state.service';

/** Answers taps on an article's links and marked elements. Sheet and page say in what they differ. */
@Directive({ host: { '(click)': 'onClick($event)' } })
export abstract class DefaultContentBase {
  /**
   * Read at the tap, not in a constructor: a subclass's fields are set only after this class's
   * constructor has run.
   */
  protected abstract readonly place: Pick<TextPlace, 'parentMarks' | 'leave' | 'ownMarks'>;

  private readonly markedElementsService = inject(MarkedElementsService);
  private readonly contentShowStateService = inject(ContentShowStateService);
  private readonly variablesStateService = inject(VariablesStateService);

  protected onClick(event: Event): void {
    const item = this.contentShowStateService.$data();
    if (!item) return;
    // An `address_coord` of "(37.7,55.8)" becomes latitude 55.8 and longitude 37.7. `place` is
    // spread last, so its entries win over those above it.
    void this.markedElementsService.onClick(event, {
      point: placeOf(item),
      getBrandIds: async () => item.physical_sale_point?.organization_brand_ids,
      shopTitle: this.variablesStateService.getVariable('modal.defaultContent.shopActionTitle'),
      menuTitle: this.variablesStateService.getVariable('modal.defaultContent.menuActionTitle'),
      ...this.place,
    });
  }
}
