/*
 * Gives a customer without a connection the stored order codes and a way to try again. On creation
 * the page locks itself, clears away open modals and alerts, and then fills $codes, which stays
 * null until storage has answered. On entering it takes the splash away. A tap on the check sets
 * $isChecking, asks the network plugin and leaves through a reload only when the device is
 * connected.
 */
import { Component, OnInit, inject, signal } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/common';
import { IonContent } from '@ionic/angular/ion-content';
import { IssuedCodes, OrderCodeStateService } from '../../balance-card/order-code/order-code-state.service';
import { OrderCodeTemplateComponent } from '../../balance-card/order-code/order-code-template.component';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { AppLoadingStateService } from '../../core/platform/app-loading-state.service';
import { NetworkPlugin } from '../../core/platform/network.plugin';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { lockPage } from './lock-page';

/** Long enough to see that the tap was answered. */
const CHECK_MS = 600;

/** Without a connection the customer can still show his code at the till. */
@Component({
  selector: 'app-offline-page',
  imports: [IonContent, OrderCodeTemplateComponent, VarTextPipe],
  templateUrl: './offline-page.component.html',
  styleUrls: ['./special-page.scss', './offline-page.component.scss'],
})
export class OfflinePageComponent implements OnInit, ViewWillEnter {
  private readonly alert = inject(AlertService);
  private readonly appLoading = inject(AppLoadingStateService);
  private readonly navigation = inject(NavigationService);
  private readonly network = inject(NetworkPlugin);
  private readonly orderCode = inject(OrderCodeStateService);

  protected readonly $codes = signal<IssuedCodes | null>(null);
  protected readonly $isChecking = signal(false);

  constructor() {
    lockPage();
  }

  /**
   * The steps run one after another: an overlay opened before the page would otherwise still cover
   * the codes. If removing the modals or alerts fails, the codes are not read and $codes stays
   * null.
   */
  async ngOnInit(): Promise<void> {
    await this.navigation.removeAllModals();
    await this.alert.removeAllAlerts();
    this.$codes.set(await this.orderCode.readStoredCodes());
  }

  ionViewWillEnter(): void {
    void this.appLoading.hideSplashScreen();
    this.appLoading.setIsSplashScreenVisible(false);
  }

  protected async refreshConnectionInfo(): Promise<void> {
    this.$isChecking.set(true);
    try {
      // Both promises must settle well before the result is used, so the slower one sets the pace:
      // a status after 50 ms still takes 600 ms, one after 900 ms takes 900 ms. A failing status
      // request ends the wait at once.
      const [{ connected }] = await Promise.all([
        this.network.getStatus(),
        new Promise((resolve) => setTimeout(resolve, CHECK_MS)),
      ]);
      // Starting anew without a connection would leave the customer with nothing at all.
      if (connected) await this.navigation.mainWithReload();
    } finally {
      // Runs after success, failure and a missing connection alike, so $isChecking can't stay true
      // once the check has ended.
      this.$isChecking.set(false);
    }
  }
}
