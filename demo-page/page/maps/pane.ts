import type { PaneOptions } from '../../../src/app/order-options/maps/maps-script.ts';

/** Lies over the streets and under what stands on them. */
export class Pane {
  private readonly element = document.createElement('div');

  constructor(_map: unknown, { css, zIndex }: PaneOptions) {
    Object.assign(this.element.style, css, { zIndex: String(zIndex) });
  }

  getElement(): HTMLElement {
    return this.element;
  }
}
