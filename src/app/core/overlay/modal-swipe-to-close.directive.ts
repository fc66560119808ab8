import { Directive, ElementRef, OnDestroy, OnInit, inject, input } from '@angular/core';
import { GestureController } from '@ionic/angular/gesture-controller';
import type { Gesture, GestureDetail } from '@ionic/core/components';
import { Observable, Subject, Subscription, take } from 'rxjs';
import { NavigationService } from '../navigation/navigation.service';

/** Percent of the screen that a sheet fitted to its content may take. */
const MAX_HEIGHT = 90;
const FOOTER_TRIGGER_PX = 50;
const SHEET_FOOTER = 'footer, ion-footer';
const SHEET_HEADER = '.sheet-title, ion-header';
/** Priority over the toolkit's own gesture, which closes a sheet only after half of its height. */
const GESTURE_PRIORITY = 41;

/** On a sheet's scrolling content: pulling the content down from its top closes the sheet. */
@Directive({ selector: '[appModalSwipeToClose]' })
export class ModalSwipeToCloseDirective implements OnInit, OnDestroy {
  /** Percent of the visible content height. */
  readonly triggerDeltaY = input(20);
  readonly autoHeight = input(false);
  /** The sheet's page emits here when it is about to appear; nothing is measured before. */
  readonly viewWillEnterEvent = input<Observable<unknown>>(new Subject());
  readonly recalculateHeight = input<Observable<unknown>>(new Subject());

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly gestureController = inject(GestureController);
  private readonly navigationService = inject(NavigationService);
  private readonly subscription = new Subscription();
  private gesture?: Gesture;

  ngOnInit(): void {
    if (this.triggerDeltaY() >= 100) console.error('triggerDeltaY cannot be greater than 100%');
    // A template can hand over a field that its component never set.
    const viewWillEnter = this.viewWillEnterEvent() as Observable<unknown> | undefined;
    if (!viewWillEnter) {
      console.error('appModalFitContentHeight: viewWillEnterEvent is required');
      return;
    }
    this.subscription.add(viewWillEnter.pipe(take(1)).subscribe(() => setTimeout(() => void this.setUp())));
  }

  ngOnDestroy(): void {
    this.subscription.unsubscribe();
    this.gesture?.destroy();
  }

  private async setUp(): Promise<void> {
    const sheet = this.host.closest('ion-modal');
    if (!sheet) return;
    this.fitHeight(sheet);
    this.subscription.add(this.recalculateHeight().subscribe(() => this.fitHeight(sheet)));
    const wrapper = sheet.shadowRoot?.querySelector<HTMLElement>('.modal-wrapper');
    const scrolling = await this.scrollingElement();
    if (wrapper && scrolling && !this.subscription.closed) {
      this.gesture = this.followFinger(sheet, wrapper, scrolling);
      this.gesture.enable();
    }
  }

  private async scrollingElement(): Promise<HTMLElement> {
    const { host } = this;
    return 'getScrollElement' in host ? (host as HTMLIonContentElement).getScrollElement() : host;
  }

  private fitHeight(sheet: HTMLElement): void {
    if (!this.autoHeight()) return;
    const heightOf = (element?: Element | null) => element?.clientHeight ?? 0;
    const contentHeight = [...this.host.children].reduce((sum, child) => sum + heightOf(child), 0);
    const room =
      heightOf(sheet) * (MAX_HEIGHT / 100) -
      heightOf(sheet.querySelector(SHEET_FOOTER)) -
      heightOf(sheet.querySelector(SHEET_HEADER));
    const isTooHigh = contentHeight > room;
    sheet.style.setProperty('--height', isTooHigh ? `${MAX_HEIGHT}%` : 'auto');
    sheet.style.setProperty('--max-height', `${MAX_HEIGHT}%`);
    sheet.style.alignItems = 'flex-end';
    this.host.style.minHeight = isTooHigh ? '' : `${contentHeight}px`;
  }

  private followFinger(sheet: HTMLIonModalElement, wrapper: HTMLElement, scrolling: HTMLElement): Gesture {
    let isFromFooter = false;
    let isPulling = false;
    // Where the finger began to pull: not where it reached the toolkit's threshold, which counts from there.
    let pullStart = 0;

    const canStart = ({ currentY }: GestureDetail) => {
      pullStart = currentY;
      return true;
    };
    const onStart = ({ event }: GestureDetail) => {
      isFromFooter = !!(event.target as Element).closest(SHEET_FOOTER);
      wrapper.style.transition = '';
    };
    const onMove = ({ currentY, event }: GestureDetail) => {
      if (sheet.canDismiss === false) return;
      if (!isPulling) {
        isPulling = currentY > pullStart && (isFromFooter || !isScrolled(event.target as Element, scrolling));
        if (!isPulling) {
          // A pull that began as a scroll counts only from where the content reached its top.
          pullStart = currentY;
          return;
        }
        scrolling.style.overflowY = 'hidden';
      }
      // Not `transform`, which belongs to the toolkit's own animation of the sheet.
      wrapper.style.translate = `0 ${Math.max(0, currentY - pullStart)}px`;
    };
    const onEnd = async ({ currentY }: GestureDetail) => {
      const trigger = isFromFooter
        ? FOOTER_TRIGGER_PX
        : (scrolling.clientHeight * this.triggerDeltaY()) / 100;
      const isClosing = isPulling && currentY - pullStart > trigger;
      isPulling = false;
      scrolling.style.overflowY = '';
      if (isClosing) await this.navigationService.closeModal();
      // The sheet may have refused to close.
      wrapper.style.transition = 'translate var(--motion) var(--easing)';
      wrapper.style.translate = '';
    };
    return this.gestureController.create({
      el: sheet,
      gestureName: 'swipe-down',
      gesturePriority: GESTURE_PRIORITY,
      direction: 'y',
      canStart,
      onStart,
      onMove,
      onEnd: (detail) => void onEnd(detail),
    });
  }
}

/** Whether the content, or a list of its own in it, has to come back to its top before the sheet follows the finger. */
function isScrolled(touched: Element | null, content: Element): boolean {
  for (let part = touched; part && part !== content; part = part.parentElement) {
    if (part.scrollTop > 0) return true;
  }
  return content.scrollTop > 0;
}
