import {
  AfterViewInit,
  Component,
  ElementRef,
  OnDestroy,
  ViewEncapsulation,
  inject,
  input,
  output,
} from '@angular/core';
import { PullToRefreshAnimations } from './pull-to-refresh-animations';
import { PanEvent, trackTouchPan } from './track-touch-pan';

type RefresherState = 'pulling' | 'reached' | 'aborting' | 'refreshing' | 'restoring';

/** How far a finger goes before its way means anything: fingers tremble. */
const TREMBLE_PX = 4;

/** A finger that goes up, or sideways through a row of banners, is scrolling. */
function isPull({ deltaX, deltaY, cancelable }: PanEvent): boolean {
  return cancelable && deltaY >= TREMBLE_PX && deltaY > Math.abs(deltaX);
}

/** Pulling a page's content down loads it anew. Stands directly in the element that holds the content. */
@Component({
  selector: 'app-refresher',
  host: { class: 'pull-to-refresh-material__control', 'aria-hidden': 'true' },
  template: `
    <svg class="pull-to-refresh-material__icon" viewBox="0 0 24 24" width="24" height="24">
      <path
        d="M17.65 6.35A8 8 0 1 0 19.73 14h-2.08A6 6 0 1 1 12 6c1.66 0 3.14.69 4.22 1.78L13 11h7V4l-2.35 2.35z"
      />
    </svg>
    <svg class="pull-to-refresh-material__spinner" viewBox="0 0 50 50" width="24" height="24">
      <circle
        class="pull-to-refresh-material__path"
        cx="25"
        cy="25"
        r="20"
        fill="none"
        stroke-width="4"
        stroke-linecap="round"
      />
    </svg>
  `,
  styleUrl: './refresher.component.scss',
  // The styles also go by a class on the page's element, which lies outside of this component.
  encapsulation: ViewEncapsulation.None,
})
export class RefresherComponent implements AfterViewInit, OnDestroy {
  /** How far to pull, in pixels, until letting go refreshes the page. */
  readonly threshold = input(150);
  /** Pages allow it while they are scrolled to the top. */
  readonly allowRefresher = input(true);
  readonly onRefresh = output<{ target: RefresherComponent }>();

  private readonly elControl = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private container!: HTMLElement;
  private stopTracking?: () => void;
  private state?: RefresherState;
  private distance?: number;
  private offset = 0;

  ngAfterViewInit(): void {
    this.container = this.elControl.parentElement!;
    this.stopTracking = trackTouchPan({
      element: this.container,
      onpanmove: (event) => this.move(event),
      onpanend: (event) => void this.end(event),
    });
  }

  ngOnDestroy(): void {
    this.stopTracking?.();
    this.stopTracking = undefined;
    this.setState(undefined);
  }

  /** The page calls this when its reload is over, however it went. */
  hideRefresher(): void {
    // Some pages take the control away while they load.
    if (!this.stopTracking) return;
    this.setState('restoring');
    void PullToRefreshAnimations.restoring(this.options).then(() => this.rest());
  }

  private get options() {
    return { threshold: this.threshold(), container: this.container, elControl: this.elControl };
  }

  private move(event: PanEvent): void {
    const isScrollingOn = !this.state && !isPull(event);
    const isBusy = this.state && this.state !== 'pulling' && this.state !== 'reached';
    if (!this.allowRefresher() || isScrollingOn || isBusy) return;
    if (event.cancelable) event.preventDefault();

    if (this.distance === undefined) {
      this.offset = event.deltaY;
      this.setState('pulling');
    }
    this.distance = Math.max(event.deltaY - this.offset, 0);
    const state = this.distance >= this.threshold() ? 'reached' : 'pulling';
    if (state !== this.state) this.setState(state);
    PullToRefreshAnimations.pulling(this.distance, this.options);
  }

  private async end({ type }: PanEvent): Promise<void> {
    if (this.state === 'reached' && type !== 'touchcancel') {
      this.setState('refreshing');
      PullToRefreshAnimations.refreshing(this.options);
      this.onRefresh.emit({ target: this });
    } else if (this.state === 'pulling' || this.state === 'reached') {
      this.setState('aborting');
      await PullToRefreshAnimations.aborting(this.options);
      this.rest();
    }
  }

  private rest(): void {
    this.distance = undefined;
    this.setState(undefined);
  }

  private setState(state: RefresherState | undefined): void {
    if (this.state) this.container.classList.remove(`pull-to-refresh--${this.state}`);
    this.state = state;
    if (state) this.container.classList.add(`pull-to-refresh--${state}`);
  }
}
