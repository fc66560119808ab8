import { Injectable, signal } from '@angular/core';
import { BehaviorSubject, Observable } from 'rxjs';
import { BottomMenuStyle, StyleSettings } from './style-settings';

/** The only way to the brand's look. */
@Injectable({ providedIn: 'root' })
export class StyleStateService {
  private readonly settings = new BehaviorSubject<StyleSettings>({
    appMaxWidth: 800,
    sideMenuLogoImage: '',
    sideMenuShowDivider: false,
    sideMenuShowDevelopedBy: false,
    bottomMenu: {},
    elementBackgroundColor: '#000',
    elementTextColor: '#fff',
    blockBalanceHorizontalMargin: 0,
    blockBalanceVerticalMargin: 0,
    contentImageRateProduct: 1,
    contentImageRateArticle: 1,
    customCss: '',
    style: {},
    pageBgColor: '#f3f3f3',
    blockBgColor: '#e3e7e7',
    mainColor: '#000',
    blackColor: '#000',
    whiteColor: '#fff',
  });
  readonly styleState$: Observable<StyleSettings> = this.settings;
  readonly $sideMenuLogoImage = signal('').asReadonly();
  readonly $sideMenuShowDevelopedBy = signal(false).asReadonly();
  readonly $sideMenuShowDivider = signal(false).asReadonly();

  setStyle(style: Partial<StyleSettings>): void {
    this.settings.next({ ...this.settings.value, ...style });
  }

  getStyleStateInstance(): StyleSettings {
    return this.settings.value;
  }

  getBottomMenu(): BottomMenuStyle {
    return this.getStyleStateInstance().bottomMenu;
  }

  getNavBackgroundColor(): string | undefined {
    return this.getStyleStateInstance().navBackgroundColor;
  }

  getElementBackgroundColor(): string {
    return this.getStyleStateInstance().elementBackgroundColor;
  }

  getElementTextColor(): string {
    return this.getStyleStateInstance().elementTextColor;
  }

  getBlockBalanceHorizontalMargin(): number {
    return this.getStyleStateInstance().blockBalanceHorizontalMargin;
  }

  getBlockBalanceVerticalMargin(): number {
    return this.getStyleStateInstance().blockBalanceVerticalMargin;
  }

  getContentImageRateProduct(): number {
    return this.getStyleStateInstance().contentImageRateProduct;
  }

  getMainMenuButtonsOpacity(): number | undefined {
    return this.getStyleStateInstance().mainMenuButtonsOpacity;
  }

  getNotBalanceBlockHorizontalMargin(): number | undefined {
    return this.getStyleStateInstance().notBalanceBlockHorizontalMargin;
  }

  getNotBalanceBlockVerticalMargin(): number | undefined {
    return this.getStyleStateInstance().notBalanceBlockVerticalMargin;
  }
}
