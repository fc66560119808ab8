import { Component, inject } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons/components';
import { chevronBackOutline } from 'ionicons/icons';
import { NavigationService } from '../../core/navigation/navigation.service';

/** To the previous page, or to the main page where a link has opened this one first. */
@Component({
  selector: 'app-back-button',
  imports: [IonIcon],
  template: `
    <button type="button" class="icon-button" aria-label="Назад" (click)="goBack()">
      <ion-icon name="chevron-back-outline" aria-hidden="true" />
    </button>
  `,
})
export class BackButtonComponent {
  private readonly navController = inject(NavController);
  private readonly navigation = inject(NavigationService);

  constructor() {
    addIcons({ chevronBackOutline });
  }

  protected async goBack(): Promise<void> {
    if (!(await this.navController.pop())) await this.navigation.main();
  }
}
