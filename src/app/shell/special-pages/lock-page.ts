import { ElementRef, inject } from '@angular/core';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { MenuController } from '@ionic/angular/menu-controller';

/** For pages that only their own button leads on from. To be called while the page is created. */
export function lockPage(): void {
  const menu = inject(MenuController);
  const page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  inject(IonRouterOutlet).swipeGesture = false;
  void menu.swipeGesture(false, 'left');
  void menu.close('left');
  // The address stays that of the page below, so the toolkit takes that for the current one and leaves it in sight.
  page.addEventListener('ionViewDidEnter', () => {
    const below = page.previousElementSibling;
    if (below?.classList.contains('ion-page')) below.classList.add('ion-page-hidden');
  });
}
