import { DOCUMENT, Injectable, inject } from '@angular/core';
import { KeyboardPlugin } from '../../core/platform/keyboard.plugin';
import { PlatformService } from '../../core/platform/platform.service';
import { GlobalWindowToken } from '../../core/start/tokens';

/** On iOS and in browsers the keyboard covers the page: the page is cut to what stays visible. */
@Injectable({ providedIn: 'root' })
export class KeyboardHeightService {
  private readonly document = inject(DOCUMENT);
  private readonly globalWindow = inject(GlobalWindowToken);
  private readonly keyboard = inject(KeyboardPlugin);
  private readonly platformService = inject(PlatformService);
  private isFollowing = false;

  init(): void {
    const isApp = this.platformService.isNativePlatform();
    if (isApp && !this.platformService.isIos) return;
    void this.keyboard.addListener('keyboardWillShow', ({ keyboardHeight = 0 }) => {
      const full = isApp ? this.platformService.height : this.globalWindow.innerHeight;
      this.setHeight(`${full - keyboardHeight}px`);
      this.isFollowing = !isApp;
      this.follow();
      // The field may lie in the part of the page that has just been cut off.
      this.findFocus()?.scrollIntoView({ block: 'nearest' });
    });
    // In a browser no height is set, since that of the window may have changed.
    void this.keyboard.addListener('keyboardWillHide', () => {
      this.setHeight(isApp ? `${this.platformService.height}px` : '');
      this.isFollowing = false;
      this.follow();
    });
    if (!isApp) this.globalWindow.visualViewport?.addEventListener('scroll', () => this.follow());
  }

  /** The fields of a widget stand in a shadow tree, and the widget as a whole may be in sight without them. */
  private findFocus(): Element | null {
    let focused = this.document.activeElement;
    while (focused?.shadowRoot?.activeElement) focused = focused.shadowRoot.activeElement;
    return focused;
  }

  /** Safari scrolls to where the field was before the page was cut: the page is moved after it. */
  private follow(): void {
    const { visualViewport } = this.globalWindow;
    this.document.body.style.top = this.isFollowing ? `${visualViewport?.offsetTop ?? 0}px` : '';
  }

  private setHeight(height: string): void {
    const { documentElement, body } = this.document;
    for (const element of [documentElement, body, this.document.querySelector<HTMLElement>('ion-app')]) {
      if (element) element.style.height = height;
    }
  }
}
