import type { MapsScript } from '../../../src/app/order-options/maps/maps-script.ts';

/**
 * Plays the outside maps script, under its name. As others of its kind it is small, and fetches what it draws with when
 * the first map asks for it: the first screen seldom has one.
 */
const ymaps: Pick<MapsScript, 'ready'> = {
  ready(callback) {
    const town = Object.assign(document.createElement('script'), {
      src: '/demo/maps/town.js',
      onload: callback,
    });
    document.head.append(town);
  },
};

Object.assign(window, { ymaps });
