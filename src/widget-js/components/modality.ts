import { uniq } from '../constants/uniq-id';

/** While it covers the app, a widget is all that fingers, keys and screen readers find. */
export class Modality {
  private readonly holder: HTMLElement;
  private readonly widget: HTMLElement;
  /** What can't be reached meanwhile. */
  private blocked: HTMLElement[] = [];
  private focusBefore: Element | null = null;

  constructor(holder: HTMLElement, widget: HTMLElement) {
    this.holder = holder;
    this.widget = widget;
  }

  set(isModal: boolean): void {
    document.body.classList.toggle(uniq('widget-no-scroll'), isModal);
    for (const element of this.blocked) element.inert = false;
    this.blocked = isModal ? this.findRest() : [];
    for (const element of this.blocked) element.inert = true;
    this.widget.ariaModal = isModal ? 'true' : null;
    const hasFocus = this.holder.contains(document.activeElement);
    if (isModal && !hasFocus) {
      this.focusBefore = document.activeElement;
      this.widget.focus({ preventScroll: true });
    } else if (!isModal && hasFocus && this.focusBefore instanceof HTMLElement) {
      this.focusBefore.focus({ preventScroll: true });
    }
  }

  /** All that stands beside the widget, and beside whatever it stands in. */
  private findRest(): HTMLElement[] {
    const rest: HTMLElement[] = [];
    for (
      let inner: Element = this.holder;
      inner !== document.body && inner.parentElement;
      inner = inner.parentElement
    ) {
      for (const element of inner.parentElement.children) {
        if (element !== inner && element instanceof HTMLElement && !element.inert) rest.push(element);
      }
    }
    return rest;
  }
}
