/*
 * Runs an invisible captcha widget and turns its callbacks into Angular outputs. The widget is
 * rendered once, by the first init or execute that finds both the script and a site key, and
 * widgetId then marks it as present. A solved check emits its token through nextEvent; a hidden
 * challenge or a network error emits endEvent. Subscriptions and keyboard listeners last until the
 * component is destroyed.
 */
import { Component, DestroyRef, ElementRef, inject, input, output, viewChild } from '@angular/core';
import { KeyboardPlugin } from '../../core/platform/keyboard.plugin';
import { PlatformService } from '../../core/platform/platform.service';
import { GlobalWindowToken } from '../../core/start/tokens';
import { AppSettingsStateService } from '../../state/app-settings/app-settings-state.service';
import { LoginStateService } from '../login-state.service';
import { smartCaptcha } from './smart-captcha';

/** Checks that a person asks for a code. Most people never see it. */
@Component({
  selector: 'app-captcha',
  template: '<div #container></div>',
  styles: ':host { position: absolute }',
})
export class CaptchaComponent {
  readonly isFromProfile = input(false);
  readonly nextEvent = output<string>();
  /** The check is over, maybe without a token: the customer closed it, or the network did. */
  readonly endEvent = output();
  private readonly appSettingsStateService = inject(AppSettingsStateService);
  private readonly loginStateService = inject(LoginStateService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly keyboard = inject(KeyboardPlugin);
  private readonly globalWindow = inject(GlobalWindowToken);
  private readonly platformService = inject(PlatformService);
  private readonly container = viewChild.required<ElementRef<HTMLElement>>('container');
  /**
   * Null until the widget is rendered. It is compared with null and not tested for truth, as an id
   * of 0 would count as false.
   */
  private widgetId: number | null = null;

  init(): void {
    const captcha = smartCaptcha(this.globalWindow);
    const sitekey = this.siteKey();
    // Without the script or a key nothing is recorded, so a later call tries again; once there is
    // a widget, another call adds neither a second one nor double subscriptions.
    if (!captcha || !sitekey || this.widgetId !== null) return;
    const widgetId = captcha.render(this.container().nativeElement, {
      sitekey,
      hl: 'ru',
      invisible: true,
      webview: true,
      hideShield: true,
    });
    this.widgetId = widgetId;
    const unsubscribe = [
      captcha.subscribe(widgetId, 'success', (token) => {
        this.nextEvent.emit(token);
        // Makes the same widget ready for another execute, after the token has been handed over.
        captcha.reset(widgetId);
      }),
      captcha.subscribe(widgetId, 'challenge-hidden', () => this.endEvent.emit()),
      captcha.subscribe(widgetId, 'network-error', () => this.endEvent.emit()),
    ];
    this.destroyRef.onDestroy(() => unsubscribe.forEach((stop) => stop()));
    if (this.platformService.isIos) this.keepAboveKeyboard();
  }

  /** False when the page has no captcha to run: nobody may wait for its token then. */
  execute(): boolean {
    // Its script may have come later than the screen.
    this.init();
    const captcha = smartCaptcha(this.globalWindow);
    if (!captcha || this.widgetId === null) return false;
    captcha.execute(this.widgetId);
    return true;
  }

  /**
   * The profile and the login screen each have their own switch and key. A captcha that is
   * switched off gives undefined, and init then renders nothing.
   */
  private siteKey(): string | undefined {
    if (this.isFromProfile()) {
      const { addPhoneCaptchaEnabled, addPhoneCaptchaSiteKey } = this.appSettingsStateService;
      return addPhoneCaptchaEnabled ? addPhoneCaptchaSiteKey : undefined;
    }
    const settings = this.loginStateService.$loginSettings();
    return settings?.smart_captcha_enabled ? settings.smart_captcha_site_key : undefined;
  }

  private keepAboveKeyboard(): void {
    const moveOverlay = (top: string) => {
      // Looked up at each keyboard event, since the overlay belongs to the captcha script and may
      // not be on the page yet.
      const overlay = this.globalWindow.document.querySelector<HTMLElement>('.SmartCaptcha-Overlay');
      if (overlay) overlay.style.top = top;
    };
    const listeners = [
      this.keyboard.addListener('keyboardWillShow', ({ keyboardHeight }) => {
        moveOverlay(`-${keyboardHeight}px`);
        this.globalWindow.scrollTo(0, 0);
      }),
      this.keyboard.addListener('keyboardWillHide', () => moveOverlay('0px')),
    ];
    // addListener gives a promise of a handle, so each one has to be awaited before it can be
    // removed.
    this.destroyRef.onDestroy(() => listeners.forEach(async (listener) => void (await listener).remove()));
  }
}
