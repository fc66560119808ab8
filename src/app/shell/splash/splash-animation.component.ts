/*
 * Plays a vector animation on a canvas that fills the screen above everything else. Playing starts
 * after the first render and stops when the component is destroyed; the class fade-out on the host
 * fades it to transparent within half a second.
 */
import { Component, DestroyRef, ElementRef, afterNextRender, inject, input, viewChild } from '@angular/core';
import { VectorAnimationPlayer } from '../../core/platform/vector-animation-player';

/** Covers the app while it starts, for brands that want more than a still picture. */
@Component({
  selector: 'app-rive-animation',
  template: `<canvas #riveCanvas></canvas>`,
  styles: `
    :host {
      position: fixed;
      inset: 0;
      z-index: 9999;
      background: var(--splash-color, white);
    }

    canvas {
      width: 100%;
      height: 100%;
    }

    :host(.fade-out) {
      animation: fade-out 500ms ease-out forwards;
    }

    @keyframes fade-out {
      to {
        opacity: 0;
      }
    }
  `,
})
export class SplashAnimationComponent {
  readonly src = input('animations/animation-splash.riv');
  private readonly canvas = viewChild.required<ElementRef<HTMLCanvasElement>>('riveCanvas');

  constructor() {
    const player = inject(VectorAnimationPlayer);
    const destroyRef = inject(DestroyRef);
    // The canvas exists only after rendering. The source is read once here, so a later change of
    // src doesn't restart the animation.
    afterNextRender(async () => {
      const animation = await player.play(this.canvas().nativeElement, this.src());
      // The component may be gone before the player has loaded, and then the animation has to be
      // stopped here.
      if (destroyRef.destroyed) animation.stop();
      else destroyRef.onDestroy(() => animation.stop());
    });
  }
}
