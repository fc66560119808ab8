import { Component, effect, inject, signal } from '@angular/core';
import { OrderCodeStateService } from '../../balance-card/order-code/order-code-state.service';
import { OrderCodeTemplateComponent } from '../../balance-card/order-code/order-code-template.component';
import { NetworkStatusInterceptor } from '../../core/api/network-status.interceptor';
import { CoverComponent } from '../../core/overlay/cover.component';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { OfflineService } from './offline.service';

/** How long a check lasts at least, so that the customer sees that his tap was answered. */
const CHECK_MS = 600;

/** Without a connection the customer can still show his code at the till. All that he had open waits beneath. */
@Component({
  selector: 'app-offline-page',
  imports: [CoverComponent, OrderCodeTemplateComponent, VarTextPipe],
  templateUrl: './offline-page.component.html',
  styleUrls: ['../special-pages/special-page.scss', './offline-page.component.scss'],
})
export class OfflinePageComponent {
  private readonly networkStatus = inject(NetworkStatusInterceptor);
  private readonly offlineService = inject(OfflineService);
  private readonly orderCodeStateService = inject(OrderCodeStateService);

  protected readonly isOpen = this.offlineService.isOffline;
  protected readonly $codes = this.orderCodeStateService.$commonCodes;
  protected readonly $isChecking = signal(false);

  constructor() {
    effect(() => {
      if (this.isOpen()) void this.orderCodeStateService.recallCommonCodes();
    });
  }

  protected async refreshConnectionInfo(): Promise<void> {
    this.$isChecking.set(true);
    await Promise.all([
      this.networkStatus.updateStatus(),
      new Promise((resolve) => setTimeout(resolve, CHECK_MS)),
    ]);
    this.$isChecking.set(false);
  }
}
