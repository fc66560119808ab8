import { Injectable } from '@angular/core';
import { ModifierInfoMap } from '../../core/api/records/product';
import { stateFacade } from '../../core/store/state-facade';
import { ModifiersState, ModifiersStateRecord, SetModifiers } from './modifiers.state';

/** Names and prices of modifiers, for products whose own answer lacks them. */
@Injectable({ providedIn: 'root' })
export class ModifiersStateService extends stateFacade(ModifiersState) {
  getModifiers(): ModifiersStateRecord['modifiers'] {
    return this.record.modifiers;
  }

  /** Keeps what was stored first for a product. */
  setModifiers(productId: string, modifier: ModifierInfoMap): void {
    if (!this.getModifiers()[productId]) this.store.dispatch(SetModifiers({ productId, modifier }));
  }
}
