import { Component, input } from '@angular/core';
import { SheetComponent } from './sheet.component';

/** Stands for every sheet that has no screen of its own yet. */
@Component({
  selector: 'app-sheet-placeholder',
  imports: [SheetComponent],
  template: `
    <app-sheet [heading]="$sheetName()">
      <div class="empty-state"><p>Этот раздел скоро появится</p></div>
    </app-sheet>
  `,
})
export class SheetPlaceholderComponent {
  readonly $sheetName = input('');
}
