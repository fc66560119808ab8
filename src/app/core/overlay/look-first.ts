/** Whoever goes on tapping has not looked yet: the moment of all that is `look-first` begins anew with each tap. */
export function restartLooks(page: Document): void {
  const restart = () => {
    for (const animation of page.getAnimations()) {
      if ((animation as CSSAnimation).animationName === 'look') animation.currentTime = 0;
    }
  };
  page.addEventListener('pointerdown', restart, { capture: true });
}
