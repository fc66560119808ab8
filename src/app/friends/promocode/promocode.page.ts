/*
 * Shows a form with a single field and has the code typed there turned into bonuses. A submit
 * groups the digits and hands the request to OneTimeBonusService. Success brings an alert and then
 * the main page; a failure shows the error and leaves the code in the field for another try.
 * $isApplying locks the field and the button meanwhile, and the main page is told whenever the
 * balance may have changed.
 */
import { Component, DestroyRef, ElementRef, computed, inject, signal, viewChild } from '@angular/core';
import type { ViewDidEnter } from '@ionic/angular/common';
import { IonContent } from '@ionic/angular/ion-content';
import { ApiService } from '../../core/api/api.service';
import { OneTimeBonusService } from '../../core/api/one-time-bonus.service';
import { isRefusal } from '../../core/api/records/api-response-envelope';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { PageHeaderComponent } from '../../page/page-header/page-header.component';
import { MainPageUpdateStateService } from '../../state/main-page/main-page-update-state.service';
import { groupDigits } from './group-digits';

/** Turns a code from a leaflet or a cup into whatever the brand gives for it. */
@Component({
  selector: 'app-promocode-page',
  imports: [IonContent, PageHeaderComponent, VarTextPipe],
  template: `
    <app-page-header textKey="promocodePage.title" hasMessages />
    <ion-content>
      <form class="page-blocks" (submit)="$event.preventDefault(); applyPromocode()">
        <label class="field">
          <span>{{ 'promocodePage.title' | var_text }}</span>
          <input
            #input
            type="text"
            autocomplete="off"
            autocapitalize="none"
            spellcheck="false"
            enterkeyhint="done"
            [placeholder]="'promocodePage.input.placeholder' | var_text"
            [value]="$promocode()"
            [disabled]="$isApplying()"
            (input)="$promocode.set(input.value)"
          />
        </label>
        <button
          class="button button-main"
          [disabled]="!$promocode() || $isApplying()"
          [attr.aria-busy]="$isApplying()"
        >
          {{ 'global.applyLabel' | var_text }}
        </button>
      </form>
    </ion-content>
  `,
})
export class PromocodePage implements ViewDidEnter {
  private readonly alertService = inject(AlertService);
  private readonly apiService = inject(ApiService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly mainPageUpdateStateService = inject(MainPageUpdateStateService);
  private readonly navigationService = inject(NavigationService);
  private readonly oneTimeBonusService = inject(OneTimeBonusService);
  private readonly variablesStateService = inject(VariablesStateService);

  protected readonly $promocode = signal('');
  private readonly $isBusy = signal(false);
  /**
   * The page's own flag also covers the alert and the navigation after a claim. The service's flag
   * covers a claim that this page did not start, such as one still running from an earlier visit.
   */
  protected readonly $isApplying = computed(() => this.$isBusy() || this.oneTimeBonusService.$isClaiming());
  private readonly input = viewChild.required<ElementRef<HTMLInputElement>>('input');

  ionViewDidEnter(): void {
    // Done on entering and not on creation, so the field gets the focus after the page transition
    // has finished.
    this.input().nativeElement.focus();
  }

  protected async applyPromocode(): Promise<void> {
    // The disabled button is not enough: a second submit can arrive before the new state is
    // rendered.
    if (!this.$promocode() || this.$isApplying()) return;
    this.$isBusy.set(true);
    try {
      // Typing "123456789" claims and sends "123-456-789".
      const code = groupDigits(this.$promocode());
      await this.oneTimeBonusService.claim(code, () => this.apiService.activatePromocode(code));
    } catch (failure) {
      void this.alertService.error(failure);
      // Freed only after a failure. After a success the page stays locked, so the code cannot be
      // sent again while the alert is open or the main page is opening.
      this.$isBusy.set(false);
      // Without an answer the code may have been turned into bonuses all the same.
      if (!isRefusal(failure)) this.mainPageUpdateStateService.balanceMayHaveChanged$.next();
      return;
    }
    // Waited for, so the main page opens only once the alert call has resolved.
    await this.alertService.alert('', this.variablesStateService.getVariable('promocodePage.successMessage'));
    // Not if the customer has left the page meanwhile.
    if (!this.destroyRef.destroyed) await this.navigationService.main();
    this.mainPageUpdateStateService.balanceMayHaveChanged$.next();
  }
}
