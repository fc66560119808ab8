/*
 * Injectable access to GeopositionState; 'item' has to match the payload key that SetGeoposition
 * declares.
 */
import { Injectable } from '@angular/core';
import { stateFacade } from '../../core/store/state-facade';
import { GeopositionState, SetGeoposition } from './geoposition.state';

@Injectable({ providedIn: 'root' })
export class GeopositionStateService extends stateFacade(GeopositionState) {
  readonly setGeoPosition = this.setter(SetGeoposition, 'item');
}
