import { inject } from '@angular/core';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { MenuController } from '@ionic/angular/menu-controller';

/** For pages that only their own button leads on from. To be called while the page is created. */
export function lockPage(): void {
  const menu = inject(MenuController);
  inject(IonRouterOutlet).swipeGesture = false;
  void menu.swipeGesture(false, 'left');
  void menu.close('left');
}
