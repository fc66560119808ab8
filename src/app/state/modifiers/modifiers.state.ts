/*
 * Defines the stored modifier tables, keyed by product id, and the one action that writes them.
 */
import { ModifierInfoMap } from '../../core/api/records/product';
import { action, on, state } from '../../core/store/define-state';

export const SetModifiers = action<{ productId: string; modifier: ModifierInfoMap }>(
  '[Modifiers] Set modifiers',
);

export interface ModifiersStateRecord {
  /** By product id. */
  modifiers: Readonly<Record<string, ModifierInfoMap | undefined>>;
}

/**
 * An existing entry for the product is replaced whole; the other products keep theirs.
 */
export const ModifiersState = state<ModifiersStateRecord>('ModifiersState', { modifiers: {} }, [
  on(SetModifiers, (record, { productId, modifier }) => ({
    ...record,
    modifiers: { ...record.modifiers, [productId]: modifier },
  })),
]);
