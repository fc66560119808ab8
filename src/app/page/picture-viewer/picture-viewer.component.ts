import { Component, ElementRef, computed, inject, input, signal } from '@angular/core';
import type { CarouselOptions } from '../carousel/carousel-options';
import { CarouselComponent } from '../carousel/carousel.component';

/** A box of fixed shape for one picture, or for several that are looked through. */
@Component({
  selector: 'app-picture-viewer',
  imports: [CarouselComponent],
  templateUrl: './picture-viewer.component.html',
  styleUrl: './picture-viewer.component.scss',
  host: { '[style.--ratio]': 'data().image_ratio || 1' },
})
export class PictureViewerComponent {
  /** Whatever the pictures belong to: its ratio is width to height. */
  readonly data = input<{ image_ratio?: number }>({});
  readonly images = input<readonly string[]>([]);
  readonly shouldShowOnlyFirst = input(false);
  readonly isNeedPlaceholderImage = input(false);

  protected readonly options: CarouselOptions = {
    slidesPerView: 1,
    spaceBetween: 0,
    pagination: true,
    isFocusable: true,
  };
  private readonly $broken = signal<readonly unknown[]>([]);
  protected readonly $pictures = computed(() =>
    this.images().filter((url) => url && !this.$broken().includes(url)),
  );

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // Not in the template: in a long list each of hundreds of pictures would have the whole page checked anew.
    host.addEventListener('load', () => host.classList.add('loaded'), { capture: true });
    host.addEventListener(
      'error',
      ({ target }) => this.$broken.update((urls) => [...urls, (target as Element).getAttribute('src')]),
      { capture: true },
    );
  }
}
