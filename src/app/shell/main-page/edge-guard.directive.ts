import { DestroyRef, Directive, ElementRef, afterNextRender, inject } from '@angular/core';
import { GestureController } from '@ionic/angular/gesture-controller';
import { MenuController } from '@ionic/angular/menu-controller';

/** How far from the left edge a swipe may begin to count as one from the edge, in pixels. */
const EDGE = 40;

/** A swipe from the edge belongs to the banners under the finger and not to the side menu. */
@Directive()
export class EdgeGuardDirective {
  private readonly destroyRef = inject(DestroyRef);
  private readonly gestures = inject(GestureController);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly menu = inject(MenuController);

  constructor() {
    afterNextRender(() => this.guardEdge());
  }

  private guardEdge(): void {
    void this.menu.swipeGesture(false, 'left');
    const gesture = this.gestures.create({
      el: this.host,
      gestureName: 'block-edge-swipe',
      threshold: 0,
      disableScroll: true,
      canStart: ({ startX }) => startX <= EDGE,
    });
    gesture.enable();
    this.destroyRef.onDestroy(() => gesture.destroy());
  }
}
