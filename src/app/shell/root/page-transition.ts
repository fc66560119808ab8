import { type Animation, type AnimationBuilder, createAnimation } from '@ionic/core/components';

interface TransitionOptions {
  enteringEl: HTMLElement;
  leavingEl: HTMLElement;
  direction?: 'forward' | 'back';
}

let isShownAlready = false;

/** For a page that the browser's own swipe has moved into place. */
export function skipNextTransition(): void {
  isShownAlready = true;
}

/**
 * The next page slides over the last one, and back again. It starts half way and alone, so that it can be read
 * almost at once: the toolkit's own transition takes twice as long until then. The bottom menu, the same on both
 * pages, stays where it is.
 */
export const pageTransition: AnimationBuilder = (_outlet, options: TransitionOptions): Animation => {
  const { enteringEl, leavingEl, direction } = options;
  const transition = createAnimation()
    .addElement(enteringEl)
    .duration(isShownAlready ? 0 : 280)
    .easing('cubic-bezier(0.2, 0.8, 0.2, 1)')
    .fill('both')
    .beforeRemoveClass('ion-page-invisible');
  isShownAlready = false;
  if (direction !== 'back') {
    return transition.addAnimation(
      partsOf(enteringEl).fromTo('transform', 'translateX(50%)', 'translateX(0)'),
    );
  }
  return (
    transition
      .addAnimation(partsOf(leavingEl).fromTo('transform', 'translateX(0)', 'translateX(100%)'))
      // Shows the edge between two pages of the same colour while a finger drags the upper one away.
      .addAnimation(partsOf(enteringEl).fromTo('opacity', 0.8, 1))
      .afterAddWrite(() => {
        // It lies on top and would jump back into sight for the moment until it is removed.
        if (transition.getDirection() === 'normal') leavingEl.style.display = 'none';
      })
  );
};

function partsOf(page: HTMLElement): Animation {
  return createAnimation().addElement(page.querySelectorAll(':scope > :not(app-bottom-menu)'));
}
