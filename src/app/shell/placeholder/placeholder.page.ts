import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonBackButton } from '@ionic/angular/ion-back-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { BottomMenuComponent } from '../../page/bottom-menu/bottom-menu.component';
import { NavigationStateService } from '../../state/menus/navigation-state.service';

/** The pages with a bottom menu, and the action of the entry that each belongs to. */
const menuActions: Readonly<Record<string, string>> = {
  BrandsListPage: 'brands',
  ContentListPage: 'content_category',
  ContentShowPage: '',
  FeedbackListPage: 'feedback',
  ProfileViewPage: 'profile',
  PurchaseListPage: 'purchase_history',
  SalePointListPage: 'sale_point_list',
  SalePointShowPage: 'sale_point_list',
  ShopCategoryListPage: 'shop',
  ShopProductListPage: 'shop',
  SocialEarnBonusItemPage: 'social_earn_bonus',
  SocialEarnBonusListPage: 'social_earn_bonus',
  SocialListPage: 'social_list',
};

/** Stands for every page that has no screen of its own yet. */
@Component({
  selector: 'app-placeholder-page',
  imports: [BottomMenuComponent, IonBackButton, IonButtons, IonContent, IonHeader, IonTitle, IonToolbar],
  template: `
    <ion-header class="ion-no-border">
      <ion-toolbar mode="ios">
        <ion-buttons slot="start"><ion-back-button defaultHref="/main" text="" /></ion-buttons>
        <ion-title>{{ name }}</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content>
      <div class="empty-state">
        <p>Этот раздел скоро появится</p>
      </div>
    </ion-content>
    @if (menuAction !== undefined && navigationState.$showBottomMenu()) {
      <app-bottom-menu [action]="menuAction" />
    }
  `,
})
export class PlaceholderPage {
  protected readonly navigationState = inject(NavigationStateService);
  protected readonly name = inject(ActivatedRoute).snapshot.title ?? '';
  protected readonly menuAction = menuActions[this.name] as string | undefined;
}
