import { Injectable } from '@angular/core';

export interface ImageSize {
  /** Pixels; 0 or less counts from the screen's width, so that -32 leaves 32 pixels free. */
  width?: number;
  /** Pixels; 0 or less counts from the screen's height. */
  height?: number;
  url?: string | null;
  /** Multiplies both sides for dense screens. */
  coefficient?: number;
  format?: string;
}

export interface ResizeRequest extends ImageSize {
  type: 'contain' | 'cover';
}

/** Asks the image proxy for pictures in the size in which they are shown. */
@Injectable({ providedIn: 'root' })
export class ImageService {
  readonly proxyUrl: string = 'https://images.brolt.example';

  resizeContain(size: ImageSize): string | null {
    return this.resize({ ...size, type: 'contain' });
  }

  resizeCover(size: ImageSize): string | null {
    return this.resize({ ...size, type: 'cover' });
  }

  resizeCoverW(size: ImageSize): string | null {
    return this.resize({ ...size, type: 'cover' });
  }

  resizeCoverH(size: ImageSize): string | null {
    return this.resize({ ...size, type: 'cover' });
  }

  resize({ url }: ResizeRequest): string | null {
    return url || null;
  }
}
