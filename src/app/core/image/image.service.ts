import { Injectable, inject } from '@angular/core';
import { PlatformService } from '../platform/platform.service';
import { GlobalWindowToken } from '../start/tokens';

export interface ImageSize {
  /** Pixels; 0 or less counts from the screen's width, so that -32 leaves 32 pixels free. */
  width?: number;
  /** Pixels; 0 or less counts from the screen's height. */
  height?: number;
  /** The picture's own address. */
  url?: string | null;
  /** Above 1 it multiplies both sides, for dense screens. */
  coefficient?: number;
  /** An image format word such as "jpg" or "png". */
  format?: string;
}

export interface ResizeRequest extends ImageSize {
  type: 'contain' | 'cover';
}

/** Every server picture comes through the image proxy, in the size in which it is shown. */
@Injectable({ providedIn: 'root' })
export class ImageService {
  private readonly platformService = inject(PlatformService);

  /** Callers look for it in an address to see whether the picture is resized already. */
  readonly proxyUrl = inject(GlobalWindowToken).IMAGE_PROXY_URL || 'https://images.brolt.example';

  resizeContain(size: ImageSize): string | null {
    return this.resize({ ...size, width: this.width(size), height: this.height(size), type: 'contain' });
  }

  resizeCover(size: ImageSize): string | null {
    return this.resize({ ...size, width: this.width(size), height: this.height(size), type: 'cover' });
  }

  /** The height follows from the picture. */
  resizeCoverW({ url, coefficient, ...size }: ImageSize): string | null {
    return this.resize({ url, coefficient, width: this.width(size), height: 0, type: 'cover' });
  }

  /** The width follows from the picture. */
  resizeCoverH({ url, coefficient, ...size }: ImageSize): string | null {
    return this.resize({ url, coefficient, width: 0, height: this.height(size), type: 'cover' });
  }

  resize({ type, width = 0, height = 0, url, coefficient = 1, format }: ResizeRequest): string | null {
    if (!url) return null;
    const pixels = (side: number) => Math.round(side * Math.max(coefficient, 1));
    const fit = type === 'contain' ? ',fit' : '';
    const extension = format ? `.${format}` : '';
    return `${this.proxyUrl}/${pixels(width)}x${pixels(height)}${fit}${extension}/${url}`;
  }

  private width({ width = 0 }: ImageSize): number {
    return width > 0 ? width : this.platformService.width + width;
  }

  private height({ height = 0 }: ImageSize): number {
    return height > 0 ? height : this.platformService.height + height;
  }
}
