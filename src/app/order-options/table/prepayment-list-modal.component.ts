/*
 * Lists a table's bill in a sheet, one row per ordered item with its name, quantity and price. The
 * bill comes ready from the opener through `order`; nothing is loaded or changed here.
 */
import { Component, input } from '@angular/core';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import type { TableBill } from './table-bill';

/** What the guests of a table have ordered so far. */
@Component({
  selector: 'app-prepayment-list-modal',
  imports: [SheetComponent, VarTextPipe],
  template: `
    <app-sheet icon="precheck" [heading]="'modal.prepaymentList.title' | var_text" closeBy="button">
      <dl class="totals receipt">
        @for (item of order().items; track $index) {
          <div>
            <dt>{{ item.name }}</dt>
            <dd>{{ item.quantity }}x{{ item.price }}{{ 'global.currencySign' | var_text }}</dd>
          </div>
        }
      </dl>
    </app-sheet>
  `,
  styles: `
    .receipt {
      gap: 0;

      > div {
        padding: var(--space-12) 0;
        border-bottom: 1px dashed var(--color-line);

        &:last-child {
          border: 0;
        }
      }

      dt {
        flex: 1 1 10rem;
        color: var(--color-text);
        overflow-wrap: anywhere;
      }
    }
  `,
})
export class PrepaymentListModalComponent {
  /**
   * Required, so reading it before the opener has set it throws. An item with quantity 2 and price
   * 150 reads "2x150" and the currency sign, without a total. Rows are tracked by index, so two
   * equal items still get a row each.
   */
  readonly order = input.required<TableBill>();
}
