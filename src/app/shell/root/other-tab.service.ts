import { Injectable, inject } from '@angular/core';
import { AppPlugin } from '../../core/platform/app.plugin';
import { GlobalWindowToken } from '../../core/start/tokens';
import { SharedCustomerService } from '../../core/storage/shared-customer.service';

/** In a browser the app can be open twice: it starts anew as soon as another tab has changed the customer or his order. */
@Injectable({ providedIn: 'root' })
export class OtherTabService {
  private readonly app = inject(AppPlugin);
  private readonly globalWindow = inject(GlobalWindowToken);
  private readonly sharedCustomerService = inject(SharedCustomerService);

  watch(): void {
    const follow = () => this.sharedCustomerService.isOvertaken();
    this.globalWindow.addEventListener('storage', follow);
    // A tab that was frozen has heard nothing.
    void this.app.addListener('appStateChange', follow);
    follow();
  }
}
