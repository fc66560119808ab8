/*
 * Keeps the position that was set last, null until then; setting one builds a new record instead
 * of changing the old.
 */
import { GeoPosition } from '../../core/api/records/sale-point';
import { action, on, state } from '../../core/store/define-state';

export const SetGeoposition = action<{ item: GeoPosition }>('[Geoposition] Set geoposition');

export const GeopositionState = state('GeopositionState', { geoPosition: null as GeoPosition | null }, [
  on(SetGeoposition, (record, { item }) => ({ ...record, geoPosition: item })),
]);
