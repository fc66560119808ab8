import { Injectable, inject } from '@angular/core';
import { StatusBarStyle } from '../codes/app-codes';
import { ShellService } from './shell.service';

@Injectable({
  providedIn: 'root',
  useFactory: () => inject(ShellService).plugin('StatusBar', () => new BrowserStatusBar()),
})
export abstract class StatusBarPlugin {
  abstract setBackgroundColor(options: { color: string }): Promise<void>;
  abstract setStyle(options: { style: StatusBarStyle }): Promise<void>;
  abstract getInfo(): Promise<{ style: StatusBarStyle }>;
}

/** Browsers paint their own bar in the page's theme colour. */
class BrowserStatusBar implements StatusBarPlugin {
  private style: StatusBarStyle = StatusBarStyle.DEFAULT;

  async setBackgroundColor({ color }: { color: string }): Promise<void> {
    let theme = document.querySelector<HTMLMetaElement>('meta[name="theme-color"]');
    if (!theme) {
      theme = document.createElement('meta');
      theme.name = 'theme-color';
      document.head.append(theme);
    }
    // Like the phone's own bar, this one takes colours with and without the "#".
    theme.content = color.replace(/^#?/, '#');
  }

  async setStyle({ style }: { style: StatusBarStyle }): Promise<void> {
    this.style = style;
  }

  async getInfo(): Promise<{ style: StatusBarStyle }> {
    return { style: this.style };
  }
}
