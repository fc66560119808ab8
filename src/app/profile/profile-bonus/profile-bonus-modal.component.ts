/*
 * Loads the changes of the customer's bonus balance when the modal opens and shows the first few
 * until all are asked for. One request drives $view from loading to list or failed, and a new try
 * runs through the same method. The balance itself comes from the opener and is not summed up from
 * the transactions.
 */
import { Component, OnInit, computed, inject, input, signal } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { ErrorPageComponent } from '../../core/error-page/error-page.component';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';
import { OrgService } from '../../core/org/org.service';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { type BonusTransaction, readTransactions } from './bonus-transaction';

/**
 * How many transactions are visible before the customer asks for all.
 */
const SHOWN_AT_FIRST = 6;

/** The customer's bonuses, and what has become of them. */
@MarketingPageVisit('profile-bonus-modal')
@Component({
  selector: 'app-profile-bonus',
  imports: [ErrorPageComponent, SheetComponent, VarTextPipe],
  templateUrl: './profile-bonus-modal.component.html',
  styleUrl: './profile-bonus-modal.component.scss',
})
export class ProfileBonusModalComponent implements OnInit {
  /**
   * Undefined where the opener passes no balance.
   */
  readonly $balanceTotal = input<number>();

  private readonly apiService = inject(ApiService);
  /**
   * Read once, when the component is created; a text that changes later doesn't reach the open
   * modal.
   */
  protected readonly heading = inject(OrgService).isGantermolo
    ? 'Баланс тремлов'
    : inject(VariablesStateService).getVariable('modal.profileBonus.title');

  protected readonly $view = signal<'loading' | 'list' | 'failed'>('loading');
  protected readonly $failure = signal<unknown>(null);
  protected readonly $isShowAllBonuses = signal(false);
  protected readonly $transactionsList = signal<BonusTransaction[]>([]);
  /**
   * With 10 transactions the first 6 show, and all 10 once $isShowAllBonuses is set; with 4, slice
   * gives all 4 at once. The order is that of the answer.
   */
  protected readonly $shown = computed(() =>
    this.$isShowAllBonuses() ? this.$transactionsList() : this.$transactionsList().slice(0, SHOWN_AT_FIRST),
  );

  ngOnInit(): void {
    void this.loadBonusTransactions();
  }

  protected async loadBonusTransactions(): Promise<void> {
    this.$view.set('loading');
    try {
      // Reading the answer is inside the try too, so one that cannot be read ends in the failed
      // view like a lost request.
      this.$transactionsList.set(readTransactions(await this.apiService.transactionsList({})));
      this.$view.set('list');
    } catch (failure) {
      console.warn('[ProfileBonus]', failure);
      this.$failure.set(failure);
      this.$view.set('failed');
    }
  }
}
