interface AnimationOptions {
  threshold: number;
  container: HTMLElement;
  elControl: HTMLElement;
}

const RESTING = 'translate(-50%, 0)';

/** Moves slower than the finger, so that the pull feels like one. */
const sunk = (distance: number): string => `translate(-50%, ${distance / 2.5}px)`;

/** How the refresh control moves. */
export const PullToRefreshAnimations = {
  pulling(distance: number, { threshold, elControl }: AnimationOptions): void {
    const progress = Math.min(distance / threshold, 1) ** 3;
    elControl.style.opacity = String(progress);
    elControl.style.transform = distance ? `${sunk(distance)} rotate(${360 * progress}deg)` : '';
  },

  refreshing({ threshold, elControl }: AnimationOptions): void {
    elControl.style.transition = 'transform 0.2s';
    elControl.style.transform = sunk(threshold);
  },

  async aborting({ elControl }: AnimationOptions): Promise<void> {
    if (!elControl.style.transform) return;
    elControl.style.transition = 'transform 0.3s, opacity 0.15s';
    elControl.style.transform = RESTING;
    elControl.style.opacity = '0';
    await transitionEnd(elControl);
  },

  async restoring({ elControl }: AnimationOptions): Promise<void> {
    elControl.style.transition = 'transform 0.3s';
    elControl.style.transform += ' scale(0.01)';
    await transitionEnd(elControl);
  },
};

async function transitionEnd(element: HTMLElement): Promise<void> {
  await new Promise((resolve) => {
    element.addEventListener('transitionend', resolve, { once: true });
    // A page that has been left moves nothing, and must still be there to be pulled later.
    setTimeout(resolve, 400);
  });
  element.style.transition = '';
}
