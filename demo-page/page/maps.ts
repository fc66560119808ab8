import { town } from '../../demo-backend/town/town.ts';
import { makeMaps } from '../../src/maps-js/make-maps';

// The drawn map knows no addresses of its own: those of real customers must not be made up.
Object.assign(window, { ymaps: makeMaps(town) });
