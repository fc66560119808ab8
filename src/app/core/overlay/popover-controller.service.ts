/*
 * Shows a component in a popover and answers once that popover has gone, with the data it was
 * closed with. `createPopover` stays pending as long as the notice is open. `closePopover` needs
 * no reference to it, since it dismisses whichever popover the toolkit has on top.
 */
import { Injectable, Type, inject } from '@angular/core';
import { toPlainText } from '../texts/plain-text.pipe';
import { PopoverController } from './toolkit-overlays';
import { formatModalPropsForSignalInputs } from './component-inputs';
import { ignoreSecondTap } from './second-tap';

export interface PopoverResult<Result> {
  readonly data?: Result;
  readonly role?: string;
}

/** Small notices over a dimmed page that only their own buttons close, and the phone's back button. */
@Injectable({ providedIn: 'root' })
export class PopoverControllerService {
  private readonly popoverController = inject(PopoverController);

  async createPopover<Result = unknown>(
    component: Type<unknown>,
    props?: object,
  ): Promise<PopoverResult<Result>> {
    const popover = await this.popoverController.create({
      component,
      cssClass: 'notice',
      componentProps: formatModalPropsForSignalInputs(component, props),
      showBackdrop: true,
      backdropDismiss: false,
      animated: false,
      htmlAttributes: { role: 'alertdialog' },
    });
    popover.addEventListener('click', ignoreSecondTap);
    // Asked for before presenting, so that even a popover closed at once is not missed.
    const dismissal = popover.onDidDismiss<Result>();
    await popover.present();
    // The heading exists only when the component has been drawn, hence after `present`. An empty
    // text becomes null, which takes the attribute away instead of leaving an empty name.
    popover.ariaLabel = toPlainText(popover.querySelector('h1, h2, h3')?.innerHTML) || null;
    return dismissal;
  }

  /** False when none was open. Without data the question stays unanswered. */
  async closePopover(data?: unknown): Promise<boolean> {
    const top = await this.popoverController.getTop();
    return !!(await top?.dismiss(data));
  }
}
