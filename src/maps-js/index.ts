import { makeMaps } from './make-maps';

Object.assign(window, { ymaps: makeMaps() });
