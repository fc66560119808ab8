import { EnvironmentProviders, makeEnvironmentProviders, provideAppInitializer } from '@angular/core';
import { AngularDelegate, ConfigToken, provideComponentInputBinding } from '@ionic/angular/common';
import { type IonicConfig, createAnimation, initialize } from '@ionic/core/components';

const toolkit = window as unknown as { Ionic: { config: { reset(settings: object): void } } };

/**
 * An empty animation ends within the tap. Any other ends with the next frame, which never comes when the answer leads
 * to a page outside the app: the alert would stay, unseen, and keep the focus.
 */
const endAtOnce = () => createAnimation();

/** Does what the toolkit's own function does, which would also load everything that draws sheets and popovers. */
export function provideToolkit({
  animated,
  ...settings
}: IonicConfig & { useSetInputAPI?: boolean }): EnvironmentProviders {
  const config = { ...settings, animated, ...(animated === false && { alertLeave: endAtOnce }) };
  return makeEnvironmentProviders([
    { provide: ConfigToken, useValue: config },
    provideAppInitializer(() => {
      // The toolkit's styles hide its elements until this class is set.
      document.documentElement.classList.add('ion-ce');
      initialize(config);
      // It has taken settings from the page's address as well, and from the session where an address had left
      // them: a link could switch off the cleaning of texts and so run its own script in the app.
      toolkit.Ionic.config.reset(config);
    }),
    provideComponentInputBinding(),
    AngularDelegate,
  ]);
}
