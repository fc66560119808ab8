import {
  ApplicationRef,
  Directive,
  ElementRef,
  afterEveryRender,
  booleanAttribute,
  inject,
  input,
} from '@angular/core';

const STEPS: Readonly<Record<string, number>> = { ArrowDown: 1, ArrowRight: 1, ArrowUp: -1, ArrowLeft: -1 };

/**
 * Lets a keyboard use buttons with the role `radio` as browsers do their own: they are one stop for the tab key, and
 * arrows choose among them. Where a choice is carried out at once, as by closing the sheet, the group `isFinal`:
 *
 *     <div role="radiogroup" isFinal aria-label="Адрес">
 *
 * There arrows only lead from one to the next, as whoever passes the first two would never get to the third.
 */
@Directive({
  selector: '[role=radiogroup]',
  host: { '(focusin)': 'keepOneStop()', '(focusout)': 'keepOneStop()', '(keydown)': 'move($event)' },
})
export class RadioGroupDirective {
  readonly isFinal = input(false, { transform: booleanAttribute });

  private readonly app = inject(ApplicationRef);
  private readonly group = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  constructor() {
    afterEveryRender({ mixedReadWrite: () => this.keepOneStop() });
  }

  protected keepOneStop(): void {
    const radios = this.findRadios();
    const focused = radios.find((radio) => radio === document.activeElement);
    const stop = focused ?? radios.find(isChosen) ?? radios[0];
    for (const radio of radios) {
      const tabIndex = radio === stop ? 0 : -1;
      if (radio.tabIndex !== tabIndex) radio.tabIndex = tabIndex;
    }
  }

  protected move(event: KeyboardEvent): void {
    const { altKey, ctrlKey, key, metaKey, target } = event;
    const radios = this.findRadios();
    const place = radios.indexOf(target as HTMLElement);
    // Other controls may stand among them, and with a second key the browser has its own use for arrows.
    if (!(key in STEPS) || place < 0 || altKey || ctrlKey || metaKey) return;
    event.preventDefault();
    const next = radios.at((place + STEPS[key]) % radios.length)!;
    next.focus();
    if (this.isFinal()) return;
    // Keys may come faster than the page is drawn, which then still shows the choice before the last one.
    this.app.tick();
    // A second press may take a choice back.
    if (!isChosen(next)) next.click();
  }

  private findRadios(): HTMLElement[] {
    return [...this.group.querySelectorAll<HTMLElement>('[role=radio]:enabled')];
  }
}

const isChosen = (radio: HTMLElement) => radio.ariaChecked === 'true';
