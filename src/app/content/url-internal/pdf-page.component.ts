import {
  Component,
  DestroyRef,
  ElementRef,
  afterNextRender,
  computed,
  inject,
  input,
  viewChild,
} from '@angular/core';
import type { PDFPageProxy, RenderTask } from 'pdfjs-dist';

/** Width of a drawn page: sharp also when it is enlarged, on a phone. */
const WIDTH_PX = 1600;

/** One page of a document. It is drawn when it comes near and forgotten when it is far, as a phone has room for few. */
@Component({
  selector: 'app-pdf-page',
  template: '<canvas #canvas></canvas>',
  styles: `
    :host {
      display: block;
      flex: none;
      background: #fff;
    }

    canvas {
      display: block;
      width: 100%;
      height: 100%;
    }
  `,
  host: { '[style.aspect-ratio]': '$size().width / $size().height' },
})
export class PdfPageComponent {
  readonly page = input.required<PDFPageProxy>();

  protected readonly $size = computed(() => this.page().getViewport({ scale: 1 }));
  private drawing?: RenderTask;
  private readonly canvas = viewChild.required<ElementRef<HTMLCanvasElement>>('canvas');

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const destroyRef = inject(DestroyRef);
    afterNextRender(() => {
      const observer = new IntersectionObserver(
        (entries) => void this.draw(!!entries.at(-1)?.isIntersecting),
        { root: host.closest('.sheet-content'), rootMargin: '100%' },
      );
      observer.observe(host);
      destroyRef.onDestroy(() => observer.disconnect());
    });
  }

  private async draw(isNear: boolean): Promise<void> {
    const canvas = this.canvas().nativeElement;
    this.drawing?.cancel();
    canvas.width = canvas.height = 0;
    if (!isNear) return;
    const viewport = this.page().getViewport({ scale: WIDTH_PX / this.$size().width });
    canvas.width = viewport.width;
    canvas.height = viewport.height;
    try {
      this.drawing = this.page().render({ canvas, viewport });
      await this.drawing.promise;
      const { items } = await this.page().getTextContent();
      // For screen readers: the words of the page.
      canvas.textContent = items.map((item) => ('str' in item ? item.str : '')).join(' ');
    } catch (failure) {
      // Also thrown when drawing is cancelled, as the page has left the screen. The others can still be read.
      console.warn('[PdfPage]', failure);
    }
  }
}
