import { DOCUMENT, Injectable, inject } from '@angular/core';
import { KeyboardPlugin } from '../../core/platform/keyboard.plugin';
import { PlatformService } from '../../core/platform/platform.service';

/** On iOS the keyboard covers the page instead of making it smaller: the page is cut to what stays visible. */
@Injectable({ providedIn: 'root' })
export class KeyboardHeightService {
  private readonly document = inject(DOCUMENT);
  private readonly keyboard = inject(KeyboardPlugin);
  private readonly platform = inject(PlatformService);

  init(): void {
    if (!this.platform.isIos || !this.platform.isNativePlatform()) return;
    const full = this.platform.height;
    void this.keyboard.addListener('keyboardWillShow', (event) =>
      this.setHeight(full - (event.keyboardHeight ?? 0)),
    );
    void this.keyboard.addListener('keyboardWillHide', () => this.setHeight(full));
  }

  private setHeight(height: number): void {
    const { documentElement, body } = this.document;
    for (const element of [documentElement, body, this.document.querySelector<HTMLElement>('ion-app')]) {
      if (element) element.style.height = `${height}px`;
    }
  }
}
