import { Injectable, inject } from '@angular/core';
import { GlobalWindowToken } from '../start/tokens';
import { BrowserEvents, EventPlugin } from './plugin-events';
import { ShellService } from './shell.service';

export interface AppEvents {
  /** The app came to the foreground or left it. */
  appStateChange: { isActive: boolean };
  /** A link opened the app. */
  appUrlOpen: { url: string };
}

/** The app as the phone sees it. The back button is the toolkit's own event, not one of these. */
@Injectable({
  providedIn: 'root',
  useFactory: () => {
    const globalWindow = inject(GlobalWindowToken);
    return inject(ShellService).plugin('App', () => new BrowserApp(globalWindow));
  },
})
export abstract class AppPlugin extends EventPlugin<AppEvents> {
  abstract exitApp(): Promise<void>;
}

class BrowserApp extends BrowserEvents<AppEvents> implements AppPlugin {
  private readonly page: Window;

  constructor(page: Window) {
    super();
    this.page = page;
    const { document } = page;
    document.addEventListener('visibilitychange', () =>
      this.notifyListeners('appStateChange', { isActive: !document.hidden }),
    );
  }

  /** A page cannot close itself, so it shows that the app has ended and how to start it again. */
  async exitApp(): Promise<void> {
    const { document, location } = this.page;
    const startAgain = document.createElement('button');
    startAgain.type = 'button';
    startAgain.className = 'button button-main';
    startAgain.textContent = 'Запустить снова';
    startAgain.addEventListener('click', () => location.reload());
    const closed = document.createElement('main');
    closed.className = 'empty-state';
    const title = document.createElement('h2');
    title.textContent = 'Приложение закрыто';
    closed.append(title, startAgain);
    (document.querySelector('ion-app') ?? document.body).replaceChildren(closed);
  }
}
