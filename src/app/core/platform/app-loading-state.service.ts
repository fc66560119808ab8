/*
 * Holds the flags of the start and turns the splash flag into calls to the phone's splash and
 * status bar. Setters write the state, computed signals show it to readers, and initSplash
 * subscribes to the splash flag's observable. Hiding thus happens twice: at once from the setter,
 * then half a second later from the subscription, together with the bar's colour.
 */
import { Injectable, computed, inject } from '@angular/core';
import { toObservable } from '@angular/core/rxjs-interop';
import { SignalStateBase } from '../screen-state/signal-state.base';
import { GlobalWindowToken } from '../start/tokens';
import { StyleStateService } from '../style/style-state.service';
import { PlatformService } from './platform.service';
import { SplashScreenPlugin } from './splash-screen.plugin';
import { StatusBarPlugin } from './status-bar.plugin';

interface AppLoadingState {
  isAnimatedSplashScreenVisible: boolean;
  isSplashScreenVisible: boolean;
  isMainPageLoaded: boolean;
}

/** Whether the splash still covers the app, and the phone's own splash with it. */
@Injectable({ providedIn: 'root' })
export class AppLoadingStateService extends SignalStateBase<AppLoadingState> {
  private readonly platformService = inject(PlatformService);
  private readonly styleStateService = inject(StyleStateService);
  private readonly splashScreen = inject(SplashScreenPlugin);
  private readonly statusBar = inject(StatusBarPlugin);
  readonly isSplashScreenAnimated = inject(GlobalWindowToken).ANIMATIED_SPLASH;

  /**
   * Stays false in an app without the animation, although the flag itself starts as true.
   */
  readonly $isAnimatedSplashScreenVisible = computed(
    () => this.isSplashScreenAnimated && this.$state().isAnimatedSplashScreenVisible,
  );
  readonly $isSplashScreenVisible = this.getComputedProp('isSplashScreenVisible');
  readonly $isMainPageLoaded = this.getComputedProp('isMainPageLoaded');
  /**
   * toObservable needs an injection context, which a field initializer has. It emits from an
   * effect, so of several changes made before that runs only the last arrives.
   */
  readonly isSplashScreenVisible$ = toObservable(this.$isSplashScreenVisible);
  readonly isMainPageLoaded$ = toObservable(this.$isMainPageLoaded);

  constructor() {
    super({ isAnimatedSplashScreenVisible: true, isSplashScreenVisible: true, isMainPageLoaded: false });
  }

  /** Called once at start; follows the splash flag for the rest of the run. */
  initSplash(): void {
    // With an animated splash the phone's own one goes immediately, and the subscription below
    // never shows it again.
    if (this.isSplashScreenAnimated) void this.hideSplashScreen();
    this.isSplashScreenVisible$.subscribe((isVisible) => {
      if (!isVisible) {
        this.leaveSplash();
      } else if (!this.isSplashScreenAnimated) {
        void this.splashScreen.show({ autoHide: false });
      }
    });
  }

  /**
   * Hiding also ends the animated splash; showing again does not bring that one back.
   */
  setIsSplashScreenVisible(isVisible: boolean): void {
    this.updateState('isSplashScreenVisible', isVisible);
    if (!isVisible) {
      void this.hideSplashScreen();
      this.setIsAnimatedSplashScreenVisible(false);
    }
  }

  setIsAnimatedSplashScreenVisible(isVisible: boolean): void {
    this.updateState('isAnimatedSplashScreenVisible', isVisible);
  }

  setIsMainPageLoaded(): void {
    this.updateState('isMainPageLoaded', true);
  }

  hideSplashScreen(): Promise<void> {
    return this.splashScreen.hide();
  }

  private leaveSplash(): void {
    // Read now, not when the timer fires. The bar gets the colour without its first character:
    // "#aa3300" becomes "aa3300". Without a colour the bar is left alone, but the splash is still
    // hidden.
    const color = this.styleStateService.getNavBackgroundColor()?.slice(1);
    setTimeout(() => {
      if (color && !this.platformService.isWeb) void this.statusBar.setBackgroundColor({ color });
      void this.hideSplashScreen();
    }, 500);
  }
}
