import { Component, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { NavigationService } from '../../core/navigation/navigation.service';

/** To the previous page, or to the main page where a link has opened this one first. */
@Component({
  selector: 'app-back-button',
  template: `
    <button type="button" class="icon-button" aria-label="Назад" (click)="goBack()">
      <span class="app-icon app-icon-chevron-back" aria-hidden="true"></span>
    </button>
  `,
})
export class BackButtonComponent {
  private readonly navController = inject(NavController);
  private readonly navigation = inject(NavigationService);

  protected async goBack(): Promise<void> {
    if (!(await this.navController.pop())) await this.navigation.main();
  }
}
