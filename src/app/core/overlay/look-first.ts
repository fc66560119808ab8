/** A button of the class `look-first` takes no taps for a moment, and each tap meanwhile begins that moment anew. */
export function restartLooks(page: Document): void {
  const restart = () => {
    for (const animation of page.getAnimations()) {
      if ((animation as CSSAnimation).animationName === 'look') animation.currentTime = 0;
    }
  };
  page.addEventListener('pointerdown', restart, { capture: true });
}
