type Overlay = HTMLElement & { presented?: boolean };

/** What lies over the page and waits for an answer, the top one last. Toasts only tell something. */
export function openOverlays(): HTMLElement[] {
  const overlays = document.querySelectorAll<Overlay>('ion-alert, ion-modal, ion-popover');
  return [...overlays].filter(({ presented }) => presented);
}
