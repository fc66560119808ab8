import { Injectable, inject } from '@angular/core';
import { CanActivate } from '@angular/router';
import { ReadyServiceBase } from '../../core/start/ready-service.base';
import { StartProgressService } from '../../core/start/start-progress.service';
import { OrderService } from '../../state/order/order.service';

/** Nobody enters the shop before it is known who orders and, where the shop wants it, where to. */
@Injectable({ providedIn: 'root' })
export class ShopPrepareCartGuard extends ReadyServiceBase implements CanActivate {
  protected readonly serviceName = 'ShopPrepareCartGuard';
  private readonly orderService = inject(OrderService);

  constructor() {
    super([inject(StartProgressService).started]);
  }

  async canActivate(): Promise<boolean> {
    await this.ready();
    return this.orderService.prepareCart();
  }
}
