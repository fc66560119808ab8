import { Directive, ElementRef, OnDestroy, OnInit, inject } from '@angular/core';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { FocusPlacesService, hasNoFocus } from '../../core/focus/focus-places.service';
import { toPlainText } from '../../core/texts/plain-text.pipe';

/**
 * For screen readers: moves the focus to a new page's heading, or to what had it there before, and names the window
 * after the page. From the tap that opens the new page, the old one is neither read out nor takes taps.
 */
@Directive({ selector: 'ion-router-outlet' })
export class PageChangesDirective implements OnInit, OnDestroy {
  private readonly outlet = inject(IonRouterOutlet);
  private readonly pages = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly brandName = document.title;
  private readonly focusPlacesService = inject(FocusPlacesService);
  private readonly heading = new MutationObserver(() => this.nameWindow());
  private current?: HTMLElement;
  private next?: HTMLElement;

  ngOnInit(): void {
    this.focusPlacesService.watch();
    this.outlet.stackWillChange.subscribe(({ enteringView }) => this.leaveFor(enteringView.element));
    this.outlet.stackDidChange.subscribe(() => this.arrive());
    // The toolkit makes the leaving page readable again while it moves out.
    this.pages.addEventListener(
      'ionViewWillLeave',
      ({ target }) => this.goOnLeaving(target as Element),
      true,
    );
  }

  ngOnDestroy(): void {
    this.heading.disconnect();
  }

  private leaveFor(page: HTMLElement): void {
    this.next = page;
    page.inert = false;
    for (const other of this.pages.querySelectorAll(':scope > .ion-page')) {
      if (other !== page) silence(other);
    }
  }

  /** A page that a finger drags away may be let go and stay, and one that moves out may have been called back. */
  private goOnLeaving(page: Element): void {
    if (page !== this.next) silence(page);
  }

  private arrive(): void {
    const page = this.pages.querySelector<HTMLElement>(':scope > .ion-page:not([inert])');
    if (!page || page === this.current) return;
    const isFirst = !this.current;
    this.current = page;
    this.heading.disconnect();
    // The heading's words may come later, with the page's data.
    const header = page.querySelector('ion-header') ?? page;
    this.heading.observe(header, { childList: true, characterData: true, subtree: true });
    this.nameWindow();
    // The first page is read out like any that a browser opens, and a sheet or a field of the page's own keeps the focus.
    if (!isFirst && hasNoFocus()) this.focusPlacesService.returnTo(page);
  }

  private nameWindow(): void {
    document.title = toPlainText(this.current?.querySelector('h1')?.innerHTML) || this.brandName;
  }
}

function silence(page: Element): void {
  page.toggleAttribute('inert', true);
  page.setAttribute('aria-hidden', 'true');
}
