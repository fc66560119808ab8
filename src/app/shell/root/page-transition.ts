import { type Animation, type AnimationBuilder, createAnimation } from '@ionic/core/components';

interface TransitionOptions {
  enteringEl: HTMLElement;
  leavingEl?: HTMLElement;
  direction?: 'forward' | 'back';
}

/**
 * The next page slides over the last one, and back again. The bottom menu stays where it is, since it is the
 * same on both. The toolkit's own transition takes twice as long until the next page can be read.
 */
export const pageTransition: AnimationBuilder = (_outlet, options: TransitionOptions): Animation => {
  const { enteringEl, leavingEl, direction } = options;
  const isBack = direction === 'back';
  const transition = createAnimation()
    .addElement(enteringEl)
    .duration(280)
    .easing('cubic-bezier(0.2, 0.8, 0.2, 1)')
    .fill('both')
    .beforeRemoveClass('ion-page-invisible')
    .addAnimation(slide(enteringEl, isBack ? below : beside, inPlace));
  if (!leavingEl) return transition;
  transition.addAnimation(slide(leavingEl, inPlace, isBack ? beside : below));
  if (isBack) {
    // It lies on top and would jump back into sight for the moment until it is removed.
    transition.afterAddWrite(() => {
      if (transition.getDirection() === 'normal') leavingEl.style.display = 'none';
    });
  }
  return transition;
};

const inPlace = ['translateX(0)', '1'];
const beside = ['translateX(100%)', '1'];
/** A little faded, so that the edge of the page above it shows where both have the same colour. */
const below = ['translateX(-30%)', '0.8'];

function slide(page: HTMLElement, from: string[], to: string[]): Animation {
  return createAnimation()
    .addElement(page.querySelectorAll(':scope > :not(app-bottom-menu)'))
    .fromTo('transform', from[0], to[0])
    .fromTo('opacity', from[1], to[1]);
}
