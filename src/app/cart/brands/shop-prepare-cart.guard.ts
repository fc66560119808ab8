import { Injectable, inject } from '@angular/core';
import { ActivatedRouteSnapshot, CanActivate, Router, RouterStateSnapshot } from '@angular/router';
import { Observable, switchMap } from 'rxjs';
import { AuthService } from '../../core/auth/auth.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { ReadyServiceBase } from '../../core/start/ready-service.base';
import { StartProgressService } from '../../core/start/start-progress.service';
import { PageLoadingService } from '../../page/loaders/page-loading.service';
import { AppSettingsStateService } from '../../state/app-settings/app-settings-state.service';
import { OrderService } from '../../state/order/order.service';

/** Nobody enters the shop before it is known who orders and, where the shop wants it, where to. */
@Injectable({ providedIn: 'root' })
export class ShopPrepareCartGuard extends ReadyServiceBase implements CanActivate {
  protected readonly serviceName = 'ShopPrepareCartGuard';
  private readonly appSettingsStateService = inject(AppSettingsStateService);
  private readonly authService = inject(AuthService);
  private readonly navigationService = inject(NavigationService);
  private readonly orderService = inject(OrderService);
  private readonly pageLoadingService = inject(PageLoadingService);
  private readonly router = inject(Router);

  constructor() {
    // The start may still find out who the customer is: then he need not log in.
    super([inject(StartProgressService).settled]);
  }

  canActivate(_route: ActivatedRouteSnapshot, { url }: RouterStateSnapshot): Observable<boolean> {
    return this.pageLoadingService.during(() => this.ready()).pipe(switchMap(() => this.enter(url)));
  }

  private async enter(url: string): Promise<boolean> {
    if (this.authService.isLogged || this.router.navigated) return this.orderService.prepareCart();
    void this.leadByMainPage(url);
    return false;
  }

  /** A guest who has followed a link logs in over the main page, which also knows how phone numbers look here. */
  private async leadByMainPage(url: string): Promise<void> {
    await this.navigationService.main();
    // Where the catalogue is the main page, that leads there by itself.
    if (!this.appSettingsStateService.mainPageTypeCatalog) await this.navigationService.forward(url);
  }
}
