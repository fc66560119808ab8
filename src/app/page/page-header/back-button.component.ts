import { Component, booleanAttribute, inject, input } from '@angular/core';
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
  /** Past all earlier pages, to the main one. */
  readonly isWayHome = input(false, { transform: booleanAttribute });

  private readonly navController = inject(NavController);
  private readonly navigationService = inject(NavigationService);

  protected async goBack(): Promise<void> {
    if (this.isWayHome() || !(await this.navController.pop())) await this.navigationService.main();
  }
}
