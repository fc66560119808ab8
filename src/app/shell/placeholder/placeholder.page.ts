/*
 * Shows a fixed notice beneath a page header, and adds the bottom menu when the route's data asks
 * for it.
 */
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { BottomMenuComponent } from '../../page/bottom-menu/bottom-menu.component';
import { PageHeaderComponent } from '../../page/page-header/page-header.component';

/** Stands for every page that has no screen of its own yet. */
@Component({
  selector: 'app-placeholder-page',
  imports: [BottomMenuComponent, IonContent, PageHeaderComponent],
  template: `
    <app-page-header heading="Скоро" hasMessages />
    <ion-content>
      <div class="empty-state">
        <p>Этот раздел скоро появится</p>
      </div>
    </ion-content>
    @if (hasMenu) {
      <app-bottom-menu />
    }
  `,
})
export class PlaceholderPage {
  /**
   * The key alone decides, whatever its value, and it is read once when the page is created.
   */
  protected readonly hasMenu = 'menuAction' in inject(ActivatedRoute).snapshot.data;
}
