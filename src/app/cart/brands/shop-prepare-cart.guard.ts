import { Injectable, inject } from '@angular/core';
import { CanActivate } from '@angular/router';
import { lastValueFrom } from 'rxjs';
import { ReadyServiceBase } from '../../core/start/ready-service.base';
import { StartProgressService } from '../../core/start/start-progress.service';
import { PageLoadingService } from '../../page/loaders/page-loading.service';
import { OrderService } from '../../state/order/order.service';

/** Nobody enters the shop before it is known who orders and, where the shop wants it, where to. */
@Injectable({ providedIn: 'root' })
export class ShopPrepareCartGuard extends ReadyServiceBase implements CanActivate {
  protected readonly serviceName = 'ShopPrepareCartGuard';
  private readonly orderService = inject(OrderService);
  private readonly pageLoading = inject(PageLoadingService);

  constructor() {
    const { orderRestored, asked } = inject(StartProgressService);
    // The start may still find out who the customer is: then he need not log in.
    super([orderRestored, asked]);
  }

  async canActivate(): Promise<boolean> {
    await lastValueFrom(this.pageLoading.during(() => this.ready()));
    return this.orderService.prepareCart();
  }
}
