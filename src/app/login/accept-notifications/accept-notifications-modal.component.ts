/*
 * Shows the question about messages and carries out the answer. Accepting goes through
 * AcceptNotificationsService, which saves the consent, and the sheet closes only after that has
 * worked. Putting it off closes the sheet and saves nothing. The link opens the full consent text
 * through the navigation service and leaves the question unanswered.
 */
import { Component, inject, signal } from '@angular/core';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { ownSheet } from '../own-sheet';
import { AcceptNotificationsService } from './accept-notifications.service';

/** Asks a customer who refuses the organisation's messages to allow them. */
@MarketingPageVisit('accept-notifications-modal')
@Component({
  selector: 'app-accept-notifications-modal',
  imports: [SheetComponent, VarTextPipe],
  template: `
    <app-sheet closeBy="none">
      <div class="question">
        <span class="sign app-icon app-icon-messages_2_new" aria-hidden="true"></span>
        <h2>{{ 'newsletter.modal.header.title' | var_text }}</h2>
        <p>{{ 'newsletter.modal.text' | var_text }}</p>
        <a href="#" (click)="showAgreementTextModal($event)">
          {{ 'modal.acceptNotification.conditionText' | var_text }}
        </a>
      </div>
      <footer>
        <button
          type="button"
          class="button button-main"
          [attr.aria-busy]="isSending()"
          (click)="setAcceptNotification()"
        >
          {{ 'modal.acceptNotification.acceptBtnText' | var_text }}
        </button>
        <button type="button" class="button remind-later-text" (click)="remindLaterEvent()">
          {{ 'modal.acceptNotification.cancelBtnText' | var_text }}
        </button>
      </footer>
    </app-sheet>
  `,
  styles: `
    .question {
      display: grid;
      gap: var(--space-12);
      justify-items: center;
      text-align: center;
    }

    a {
      color: var(--color-text-muted);
    }

    .button {
      flex-basis: 100%;
    }
  `,
})
export class AcceptNotificationsModalComponent {
  /**
   * Marks the accept button as busy through aria-busy while the answer is on its way.
   */
  protected readonly isSending = signal(false);
  private readonly acceptNotificationsService = inject(AcceptNotificationsService);
  private readonly alertService = inject(AlertService);
  private readonly navigationService = inject(NavigationService);
  private readonly sheet = ownSheet();

  /**
   * Handles its own failures, because the template calls it without waiting for the promise.
   */
  protected async setAcceptNotification(): Promise<void> {
    this.isSending.set(true);
    try {
      // False withdraws the refusal. A failed request throws here and skips the closing below.
      await this.acceptNotificationsService.setIsRefusedReceiveMessages(false);
      await this.sheet.close();
    } catch (failure) {
      // The question stays: the customer can press again or put it off.
      await this.alertService.error(failure);
    } finally {
      // Runs after success and failure alike. After a failure the alert is awaited first, so the
      // button stays busy until that is over.
      this.isSending.set(false);
    }
  }

  /**
   * The refusal stays as it is in the service, so the question can come again after a later login.
   */
  protected remindLaterEvent(): void {
    void this.sheet.close();
  }

  protected showAgreementTextModal(event: Event): void {
    // The link has only "#" as its target, and following it would change the page's address.
    event.preventDefault();
    // Hands over the key of the text, not the text: the other sheet looks it up itself.
    void this.navigationService.openAgreementTextModal({ agreementTextPath: 'agreement.newsletter' });
  }
}
