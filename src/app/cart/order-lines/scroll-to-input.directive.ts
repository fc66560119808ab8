import { Directive, ElementRef, OnDestroy, inject } from '@angular/core';

/** How long phones take to bring up the keyboard and to make room for it. */
const KEYBOARD_MS = 1250;

/** Brings the field that the customer types in back above the keyboard. */
@Directive({ selector: '[scrollToInput]', host: { '(focusin)': 'onFocus()', '(focusout)': 'stop()' } })
export class ScrollToInputDirective implements OnDestroy {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private timer?: ReturnType<typeof setTimeout>;

  ngOnDestroy(): void {
    this.stop();
  }

  protected onFocus(): void {
    this.timer = setTimeout(() => this.host.scrollIntoView({ block: 'nearest' }), KEYBOARD_MS);
  }

  protected stop(): void {
    clearTimeout(this.timer);
  }
}
