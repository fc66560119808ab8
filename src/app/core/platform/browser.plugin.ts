import { Injectable, inject } from '@angular/core';
import { needsWindow } from '../../../markup/safe-address';
import { ShellService } from './shell.service';

/** Hands an address to whatever the phone opens it with. */
@Injectable({
  providedIn: 'root',
  useFactory: () => inject(ShellService).plugin('AppLauncher', () => new BrowserAppLauncher()),
})
export abstract class AppLauncherPlugin {
  abstract openUrl(options: { url: string }): Promise<unknown>;
}

/** Shows an address in a browser inside the app. */
@Injectable({
  providedIn: 'root',
  useFactory: () => inject(ShellService).plugin('Browser', () => new BrowserBrowser()),
})
export abstract class BrowserPlugin {
  abstract open(options: { url: string }): Promise<void>;
}

/** Shows an address in the phone's own browser. */
@Injectable({
  providedIn: 'root',
  useFactory: () => inject(ShellService).plugin('ExternalBrowser', () => new BrowserExternalBrowser()),
})
export abstract class ExternalBrowserPlugin {
  abstract open(options: { url: string }): Promise<{ url: string }>;
}

class BrowserAppLauncher implements AppLauncherPlugin {
  async openUrl({ url }: { url: string }): Promise<void> {
    openInNewTab(url);
  }
}

class BrowserBrowser implements BrowserPlugin {
  async open({ url }: { url: string }): Promise<void> {
    openInNewTab(url);
  }
}

/** Only the shell has a browser outside itself; without one the call just shows that it was made. */
class BrowserExternalBrowser implements ExternalBrowserPlugin {
  async open(options: { url: string }): Promise<{ url: string }> {
    console.log('ECHO', options);
    return options;
  }
}

function openInNewTab(url: string): void {
  if (needsWindow(url)) window.open(url, '_blank', 'noopener');
  else window.location.href = url;
}
