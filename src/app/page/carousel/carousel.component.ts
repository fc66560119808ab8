import { NgTemplateOutlet } from '@angular/common';
import {
  Component,
  DestroyRef,
  ElementRef,
  TemplateRef,
  afterNextRender,
  computed,
  contentChild,
  inject,
  input,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { isStillnessWanted } from '../../core/platform/is-stillness-wanted';
import type { CarouselOptions } from './carousel-options';
import { dragByMouse } from './drag-by-mouse';

interface Place<Slide> {
  $implicit: Slide;
  id: unknown;
  /** Stands in for a slide at the other end, so that a looping row seems to have no ends. */
  isCopy: boolean;
}

/** How long a row must hold still to have come to rest. */
const REST_MS = 150;

/**
 * A row of slides that the browser itself scrolls, so that it stays smooth while the app is busy. What a
 * slide looks like is the `ng-template` inside.
 */
@Component({
  selector: 'app-carousel',
  imports: [NgTemplateOutlet],
  templateUrl: './carousel.component.html',
  styleUrl: './carousel.component.scss',
  host: {
    '[style.--slides-per-view]': 'options().slidesPerView',
    '[style.--space-between.px]': 'options().spaceBetween',
  },
})
export class CarouselComponent<Slide> {
  readonly slides = input.required<readonly Slide[]>();
  readonly options = input.required<CarouselOptions>();
  /** Tells slides apart where the list changes under the customer's eyes: the one in view then stays there. */
  readonly slideId = input<(slide: Slide) => unknown>();
  readonly activeChange = output<number>();

  protected readonly $slide = contentChild.required<TemplateRef<Place<Slide>>>(TemplateRef);
  protected readonly $active = signal(0);
  protected readonly $places = computed((): Place<Slide>[] => {
    const slides = this.slides();
    const copies = this.$copies();
    const slideId = this.slideId();
    return Array.from({ length: slides.length + 2 * copies }, (_, place) => {
      const slide = slides[this.slideAt(place)];
      const isCopy = place < copies || place >= copies + slides.length;
      return { $implicit: slide, isCopy, id: slideId && !isCopy ? slideId(slide) : place };
    });
  });
  /** The slides that can be the first in view. */
  protected readonly $stops = computed(() => {
    const { length } = this.slides();
    const last = this.$copies() ? length - 1 : Math.round(length - this.options().slidesPerView);
    return Array.from({ length: Math.max(last, 0) + 1 }, (_, stop) => stop);
  });
  protected readonly $isClickable = computed(() => {
    const { pagination } = this.options();
    return typeof pagination === 'object' && pagination.clickable;
  });
  /** How many copies stand at each end. */
  private readonly $copies = computed(() => {
    const { loop, slidesPerView } = this.options();
    return loop && this.slides().length > slidesPerView ? Math.ceil(slidesPerView) + 1 : 0;
  });

  private readonly $track = viewChild.required<ElementRef<HTMLElement>>('track');
  private readonly destroyRef = inject(DestroyRef);
  private isHeld = false;
  private restTimer?: ReturnType<typeof setTimeout>;

  constructor() {
    afterNextRender(() => {
      this.followScrolling();
      if (this.$copies()) this.startInTheMiddle();
      if (this.options().autoplay) this.play();
    });
    this.destroyRef.onDestroy(() => clearTimeout(this.restTimer));
  }

  protected show(stop: number): void {
    this.scrollTo(stop + this.$copies());
  }

  private get track(): HTMLElement {
    return this.$track().nativeElement;
  }

  private get step(): number {
    const { firstElementChild: first, lastElementChild: last, childElementCount: count } = this.track;
    if (!first || !last || first === last) return 1;
    return (last.getBoundingClientRect().left - first.getBoundingClientRect().left) / (count - 1);
  }

  private get place(): number {
    return Math.round(this.track.scrollLeft / this.step);
  }

  private slideAt(place: number): number {
    const { length } = this.slides();
    return (((place - this.$copies()) % length) + length) % length;
  }

  private scrollTo(place: number): void {
    this.track.scrollTo({ left: place * this.step, behavior: isStillnessWanted() ? 'instant' : 'smooth' });
  }

  // Not in the template, where every scrolled pixel would check the page anew.
  private followScrolling(): void {
    const { track } = this;
    const hold = (isHeld: boolean) => () => {
      this.isHeld = isHeld;
      this.restSoon();
    };
    track.addEventListener('scroll', () => this.onScroll(), { passive: true });
    track.addEventListener('touchstart', hold(true), { passive: true });
    track.addEventListener('touchend', hold(false), { passive: true });
    track.addEventListener('touchcancel', hold(false), { passive: true });

    dragByMouse(
      track,
      () => {
        this.isHeld = true;
        track.style.scrollSnapType = 'none';
      },
      (pulled) => {
        hold(false)();
        // A short pull is enough to go on.
        if (this.options().freeMode) return;
        this.scrollTo(Math.round(track.scrollLeft / this.step + Math.sign(pulled) * 0.3));
      },
    );
  }

  private onScroll(): void {
    const active = this.slideAt(this.place);
    if (active !== this.$active()) {
      this.$active.set(active);
      this.activeChange.emit(active);
    }
    this.restSoon();
  }

  private restSoon(): void {
    clearTimeout(this.restTimer);
    this.restTimer = setTimeout(() => this.rest(), REST_MS);
  }

  /** Goes from a copy to the slide itself, which looks the same; under a finger the row would jump. */
  private rest(): void {
    if (this.isHeld) return;
    const { track, place, step } = this;
    const isOnItsWay = Math.abs(track.scrollLeft / step - place) > 0.02;
    if (this.$copies() && isOnItsWay && !this.options().freeMode) {
      // The row still moves: the app was too busy to get the scroll events.
      this.restSoon();
      return;
    }
    const slide = this.$copies() + this.slideAt(place);
    const wasPulled = !!track.style.scrollSnapType;
    if (slide === place && !wasPulled) return;
    const left = track.scrollLeft + (slide - place) * step;
    // The browser now goes back to where the row last snapped, and has to be told the new place.
    track.style.scrollSnapType = '';
    track.scrollTo({ left, behavior: 'instant' });
  }

  private startInTheMiddle(): void {
    // Also when the page turns, or comes back after another has covered it.
    const observer = new ResizeObserver(() =>
      this.track.scrollTo({ left: (this.$copies() + this.$active()) * this.step, behavior: 'instant' }),
    );
    observer.observe(this.track);
    this.destroyRef.onDestroy(() => observer.disconnect());
  }

  private play(): void {
    const { autoplay } = this.options();
    if (!autoplay || isStillnessWanted()) return;
    let timer: ReturnType<typeof setInterval> | undefined;
    const observer = new IntersectionObserver(([{ isIntersecting }]) => {
      clearInterval(timer);
      if (isIntersecting) timer = setInterval(() => this.goOn(), autoplay.delay);
    });
    observer.observe(this.track);
    const stop = () => {
      clearInterval(timer);
      observer.disconnect();
    };
    for (const takingOver of ['pointerdown', 'wheel', 'focusin']) {
      this.track.addEventListener(takingOver, stop, { passive: true, once: true });
    }
    this.destroyRef.onDestroy(stop);
  }

  private goOn(): void {
    const next = this.place + 1;
    this.scrollTo(this.$copies() || next < this.$stops().length ? next : 0);
  }
}
