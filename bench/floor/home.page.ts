import { Component } from '@angular/core';
import { IonCard } from '@ionic/angular/ion-card';
import { IonCardContent } from '@ionic/angular/ion-card-content';
import { IonCardHeader } from '@ionic/angular/ion-card-header';
import { IonCardTitle } from '@ionic/angular/ion-card-title';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonTabBar } from '@ionic/angular/ion-tab-bar';
import { IonTabButton } from '@ionic/angular/ion-tab-button';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons/components';
import { homeOutline, personOutline, searchOutline } from 'ionicons/icons';

addIcons({ homeOutline, personOutline, searchOutline });

@Component({
  selector: 'app-home',
  imports: [
    IonCard,
    IonCardContent,
    IonCardHeader,
    IonCardTitle,
    IonContent,
    IonFooter,
    IonHeader,
    IonIcon,
    IonLabel,
    IonTabBar,
    IonTabButton,
    IonTitle,
    IonToolbar,
  ],
  template: ` <ion-header
      ><ion-toolbar><ion-title>Floor</ion-title></ion-toolbar></ion-header
    >
    <ion-content>
      <ion-card>
        <ion-card-header><ion-card-title>A card</ion-card-title></ion-card-header>
        <ion-card-content>The least that an app built this way has to send and run.</ion-card-content>
      </ion-card>
    </ion-content>
    <ion-footer>
      <ion-tab-bar selectedTab="home">
        <ion-tab-button tab="home"
          ><ion-icon name="home-outline" /><ion-label>Home</ion-label></ion-tab-button
        >
        <ion-tab-button tab="search"
          ><ion-icon name="search-outline" /><ion-label>Search</ion-label></ion-tab-button
        >
        <ion-tab-button tab="me"><ion-icon name="person-outline" /><ion-label>Me</ion-label></ion-tab-button>
      </ion-tab-bar>
    </ion-footer>`,
})
export class HomePage {}
