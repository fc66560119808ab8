/*
 * Requests a registration from the backend, shows the bank's page in a frame and closes the sheet
 * with the outcome. Two sources can report the end: a message from the frame, and the polling that
 * starts once the payment id is known. Both lead to `finish`, where the first one wins. Failures
 * before the page is shown take another way, through an alert in `loadPage`.
 */
import { Component, DestroyRef, OnInit, inject, input, signal } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { record, text } from '../../core/api/read';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';
import { isFrameAddress } from '../../../markup/safe-address';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { AcquiringCardPaymentService } from './acquiring-card-payment.service';
import { BankFrameComponent, BankMessage } from './bank-frame.component';

const readRegistration = record({ url: text, payment_id: text });

/**
 * The bank's page for a new card. Hands back the id that the card has at the bank, an empty one when the page did not
 * tell it, or null when the card was refused.
 */
@MarketingPageVisit('acquiring-card-add-modal')
@Component({
  selector: 'app-acquiring-card-add-page',
  imports: [BankFrameComponent, SheetComponent, VarTextPipe],
  template: `
    @let label = 'modal.shop.anotherCard' | var_text;
    <app-sheet [heading]="'acquiring-add-card.header.title' | var_text" [label]="label">
      <app-bank-frame [label]="label" [url]="$url()" (messageEvent)="finish($event)" />
    </app-sheet>
  `,
})
export class AcquiringCardAddModal implements OnInit {
  readonly $acquiringId = input<string | null>();

  protected readonly $url = signal<string | null>(null);
  private readonly alertService = inject(AlertService);
  private readonly apiService = inject(ApiService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly navigationService = inject(NavigationService);
  private readonly acquiringCardPaymentService = inject(AcquiringCardPaymentService);
  private readonly variablesStateService = inject(VariablesStateService);
  /**
   * Set before the first await in `finish`, so a message that comes while an alert is still open
   * can't close a second time.
   */
  private isFinished = false;

  constructor() {
    // The polling service is shared and keeps one watch at a time; a watch left behind would make
    // it ignore the next sheet's request.
    this.destroyRef.onDestroy(() => this.acquiringCardPaymentService.stopWatchAndUnsubscribe());
  }

  ngOnInit(): void {
    // Inputs are not set yet in the constructor, so `$acquiringId` can be read from here on at the
    // earliest.
    void this.loadPage();
  }

  protected async finish({ success, card_id, error_description }: BankMessage): Promise<void> {
    if (this.isFinished) return;
    this.isFinished = true;
    this.acquiringCardPaymentService.stopWatchAndUnsubscribe();
    // Just the boolean true counts; a missing value or the text "true" is handled as a refusal.
    if (success === true) {
      // A `card_id` of 77 becomes '77'; without one the result is '', which callers must tell
      // apart from the null of a refusal.
      await this.close(String(card_id ?? ''));
      return;
    }
    const header = this.variablesStateService.getVariable('modal.shop.errorRegistration');
    await this.alertService.alert(header, error_description ?? '');
    await this.close(null);
  }

  private async loadPage(): Promise<void> {
    try {
      const { url, payment_id } = readRegistration(
        await this.apiService.loadAcquiringCardRegistration({ acquiring_id: this.$acquiringId() || null }),
      );
      // The sheet may be gone by the time the answer arrives. Its destroy hook has then already
      // run, so a watch started now would have nobody to stop it.
      if (this.destroyRef.destroyed) return;
      // Checked before the watch starts and before `$url` is set, so a rejected address neither
      // reaches the frame nor leaves polling behind.
      if (!isFrameAddress(url)) throw new Error(`The bank's page is not secure: ${url}`);
      this.acquiringCardPaymentService.createSuccessPaymentSubscription(
        payment_id,
        () => void this.finish({ success: true }),
      );
      this.$url.set(url);
    } catch (failure) {
      // After the sheet has been left, a failure is dropped without an alert.
      if (this.destroyRef.destroyed) return;
      console.error('[AcquiringCardAdd]', failure);
      // The alert comes first: the sheet may still be opening, and can't close before.
      await this.alertService.error(failure);
      await this.close(null);
    }
  }

  /** Whoever has left this sheet meanwhile must not lose the one below it. */
  private async close(cardId: string | null): Promise<void> {
    if (!this.destroyRef.destroyed) await this.navigationService.closeModal(cardId);
  }
}
