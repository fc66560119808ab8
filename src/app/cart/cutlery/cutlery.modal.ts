/*
 * Lets the customer set a count for each kind of cutlery on a draft, which is filled from the
 * order's user info state when the modal is created. Each incrementer shows the draft's count for
 * its kind and hands a new one back to the draft. The button passes the whole draft to that state
 * and closes the sheet.
 */
import { Component, inject, signal } from '@angular/core';
import type { Cutlery } from '../../core/api/records/cart';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { QuantityIncrementerComponent } from '../../catalogue/quantity-incrementer/quantity-incrementer.component';
import { OrderParamsUserInfoStateService } from '../../state/order-params-user-info/order-params-user-info-state.service';
import { cutleryKinds } from './cutlery-kinds';

/** How many spoons, forks, knives and chopsticks come with the order. */
@MarketingPageVisit('cutlery-modal')
@Component({
  selector: 'app-cutlery-modal',
  imports: [QuantityIncrementerComponent, SheetComponent, VarTextPipe],
  template: `
    <app-sheet #sheet icon="fork" [heading]="'modal.shop.cutleryTitle' | var_text">
      <div>
        @for (item of kinds; track item.kind) {
          <div class="row option">
            <span class="row-text">{{ item.textKey | var_text }}</span>
            <app-quantity-incrementer
              [subject]="item.textKey | var_text"
              [value]="currentCutlery()[item.kind]"
              [max]="Infinity"
              (change)="change(item.kind, $event)"
            />
          </div>
        }
      </div>
      <footer>
        <button type="button" class="button button-main" (click)="applyCutlery(sheet)">
          {{ 'global.applyLabel' | var_text }}
        </button>
      </footer>
    </app-sheet>
  `,
})
export class CutleryModal {
  private readonly orderParamsUserInfoStateService = inject(OrderParamsUserInfoStateService);
  protected readonly kinds = cutleryKinds;
  /**
   * A template finds names only on its component, not among the globals, so the open upper limit
   * needs a field.
   */
  protected readonly Infinity = Infinity;
  /** Until the customer applies it, the order keeps what it has. */
  protected readonly currentCutlery = signal(this.orderParamsUserInfoStateService.getCutlery());

  protected change(kind: keyof Cutlery, count: number): void {
    // The signal compares by identity, so a count changed in place would not redraw the sheet.
    // With spoon 1 and fork 2, a change of fork to 3 gives a new object with spoon 1 and fork 3.
    this.currentCutlery.update((cutlery) => ({ ...cutlery, [kind]: count }));
  }

  protected applyCutlery(sheet: SheetComponent): void {
    // Handed over before the sheet closes with true.
    this.orderParamsUserInfoStateService.setCutlery(this.currentCutlery());
    sheet.close(true);
  }
}
