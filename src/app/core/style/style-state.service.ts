/*
 * Stands between the store and the rest of the app: styles go in as an action and come out as a
 * stream, as signals of single fields, or as a snapshot.
 */
import { Injectable, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { SetStyle, StyleState } from './style.state';
import { Store } from '../store/store';
import { StyleSettings } from './style-settings';

/** The only way to the brand's look. */
@Injectable({ providedIn: 'root' })
export class StyleStateService {
  /**
   * Has to stay the first field: the initialisers below already select from it.
   */
  private readonly store = inject(Store);

  readonly styleState$ = this.store.select(StyleState, (style) => style);
  readonly $sideMenuLogoImage = this.fieldSignal('sideMenuLogoImage');
  readonly $sideMenuShowDevelopedBy = this.fieldSignal('sideMenuShowDevelopedBy');
  readonly $sideMenuShowDivider = this.fieldSignal('sideMenuShowDivider');

  /**
   * Takes raw data, since the reducer reads it with readStyle. The whole style is replaced, so
   * fields left out don't keep their earlier values.
   */
  setStyle(style: unknown): void {
    this.store.dispatch(SetStyle({ style }));
  }

  /**
   * A value of this moment only; use the stream or the signals to follow changes.
   */
  getStyleStateInstance(): StyleSettings {
    return this.store.selectSnapshot(StyleState);
  }

  getNavBackgroundColor(): string | undefined {
    return this.getStyleStateInstance().navBackgroundColor;
  }

  getElementBackgroundColor(): string {
    return this.getStyleStateInstance().elementBackgroundColor;
  }

  getBlockBalanceHorizontalMargin(): number {
    return this.getStyleStateInstance().blockBalanceHorizontalMargin;
  }

  getContentImageRateProduct(): number {
    return this.getStyleStateInstance().contentImageRateProduct;
  }

  getNotBalanceBlockHorizontalMargin(): number | undefined {
    return this.getStyleStateInstance().notBalanceBlockHorizontalMargin;
  }

  getNotBalanceBlockVerticalMargin(): number | undefined {
    return this.getStyleStateInstance().notBalanceBlockVerticalMargin;
  }

  /**
   * With requireSync the signal has no undefined at the start, but toSignal throws unless the
   * store emits at once on subscription.
   */
  private fieldSignal<Field extends keyof StyleSettings>(field: Field) {
    return toSignal(
      this.store.select(StyleState, (style) => style[field]),
      { requireSync: true },
    );
  }
}
