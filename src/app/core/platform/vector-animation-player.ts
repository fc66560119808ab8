import { Injectable } from '@angular/core';

export interface VectorAnimation {
  stop(): void;
}

/** Plays a vector animation, a file in the player's own format, on a canvas. */
@Injectable({ providedIn: 'root', useFactory: () => new LogoPlayer() })
export abstract class VectorAnimationPlayer {
  /** Resolves when the animation has loaded and plays. */
  abstract play(canvas: HTMLCanvasElement, src: string): Promise<VectorAnimation>;
}

/** As long as no player comes with the app, the brand's logo breathes in place of the animation. */
class LogoPlayer implements VectorAnimationPlayer {
  async play(canvas: HTMLCanvasElement): Promise<VectorAnimation> {
    const logo = new Image();
    logo.src = 'logo.svg';
    await logo.decode();
    canvas.width = canvas.clientWidth * devicePixelRatio;
    canvas.height = canvas.clientHeight * devicePixelRatio;
    const scale = (canvas.width * 0.6) / logo.width;
    const [width, height] = [logo.width * scale, logo.height * scale];
    canvas
      .getContext('2d')
      ?.drawImage(logo, (canvas.width - width) / 2, (canvas.height - height) / 2, width, height);
    const breath = canvas.animate([{ scale: 0.92, opacity: 0.6 }, { scale: 1.04 }], {
      duration: 900,
      direction: 'alternate',
      easing: 'ease-in-out',
      iterations: Infinity,
    });
    return { stop: () => breath.pause() };
  }
}
