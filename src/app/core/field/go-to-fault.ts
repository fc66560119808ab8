/** Leads to the first field of a form that is wrong, once its customer has read what is the matter. */
export function goToFault(form: HTMLElement): void {
  const field = form.querySelector<HTMLElement>('[aria-invalid="true"]');
  // Without smooth scrolling: the closing alert gives the focus back to the button, which would stop the scrolling.
  field?.focus({ preventScroll: true });
  field?.scrollIntoView({ block: 'center' });
}
