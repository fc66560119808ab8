import { Component, computed, inject, input } from '@angular/core';
import { ImageService } from '../../core/image/image.service';

/** What the present looks like, on the quiet ground of all dishes; a gift where nobody has taken a picture. */
@Component({
  selector: 'app-present-picture',
  template: `
    @if ($address(); as address) {
      <img alt="" [src]="address" />
    } @else {
      <span class="app-icon app-icon-gift" aria-hidden="true"></span>
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template: 100% / 100%;
      place-items: center;
      overflow: hidden;
      aspect-ratio: 4 / 3;
      background: var(--color-fill);
    }

    img {
      width: 100%;
      height: 100%;
      object-fit: cover;
    }

    .app-icon {
      color: var(--color-text-muted);
      font-size: 48px;
    }
  `,
})
export class PresentPictureComponent {
  readonly url = input<string>();
  /** 0 for the whole screen. */
  readonly width = input(200);

  private readonly imageService = inject(ImageService);
  protected readonly $address = computed(() =>
    this.imageService.resizeCoverW({ url: this.url(), width: this.width(), coefficient: 2 }),
  );
}
