/** Leads to the first field of a form that is wrong, once its customer has read what is the matter. */
export function goToFault(form: HTMLElement): void {
  const field = form.querySelector<HTMLElement>('[aria-invalid="true"]');
  // At once: the closing alert would give the focus back to the button, and stop the page on its way.
  field?.focus({ preventScroll: true });
  field?.scrollIntoView({ block: 'center' });
}
