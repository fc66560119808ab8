import { uniq } from '../constants/uniq-id';

/** While it covers the app, nobody finds what lies beneath a widget: no finger, no key and no screen reader. */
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
    this.blocked = isModal ? this.findBeneath() : [];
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

  /** What comes later in the page lies above the widget, and the app needs an answer to it first. */
  private findBeneath(): HTMLElement[] {
    const beneath: HTMLElement[] = [];
    for (
      let above: Element | null = this.holder;
      above && above !== document.body;
      above = above.parentElement
    ) {
      for (let element = above.previousElementSibling; element; element = element.previousElementSibling) {
        if (element instanceof HTMLElement && !element.inert) beneath.push(element);
      }
    }
    return beneath;
  }
}
