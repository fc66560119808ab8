import { Injectable, Injector, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { readBuyer } from '../../core/api/records/buyer-info';
import { AuthService } from '../../core/auth/auth.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { MainPageUpdateStateService } from '../../state/main-page/main-page-update-state.service';

interface NewsletterConsent {
  is_refused_receive_messages?: boolean;
}

/** Asks customers who refuse the organisation's messages, once after each login, whether they still do. */
@Injectable({ providedIn: 'root' })
export class AcceptNotificationsService {
  isRefusedReceiveMessages = false;
  private readonly alertService = inject(AlertService);
  private readonly apiService = inject(ApiService);
  private readonly authService = inject(AuthService);
  private readonly injector = inject(Injector);

  constructor() {
    this.authService.customerLoaded$.subscribe((buyer) => this.initUserAcceptance(buyer));
  }

  initUserAcceptance(buyer: NewsletterConsent): void {
    this.isRefusedReceiveMessages = !!buyer.is_refused_receive_messages;
  }

  async openModal(): Promise<void> {
    const navigation = this.injector.get(NavigationService);
    await this.authService.passLoginToTavik(this.apiService);
    // The customer may be showing his code at the till.
    await navigation.allClosed();
    // What the login has to tell comes first, such as the bonuses for a registration.
    await this.alertService.allAnswered();
    if (this.isRefusedReceiveMessages) await navigation.openAcceptNotificationsModal();
  }

  async setIsRefusedReceiveMessages(isRefused: boolean): Promise<void> {
    const answer = readBuyer(await this.apiService.buyerUpdate({ is_refused_receive_messages: isRefused }));
    this.isRefusedReceiveMessages = !!answer.is_refused_receive_messages;
    // Clears the kept profile, which still holds the refusal and would save it again.
    this.injector.get(MainPageUpdateStateService).balanceMayHaveChanged$.next();
  }
}
