import { Component, inject, input } from '@angular/core';
import { ModalController } from './toolkit-overlays';

/** Stands for every sheet that has no screen of its own yet. */
@Component({
  selector: 'app-sheet-placeholder',
  template: `
    <header class="sheet-title">
      <h2>{{ $sheetName() }}</h2>
      <button type="button" class="sheet-close" aria-label="Закрыть" (click)="close()"></button>
    </header>
    <div class="sheet-content">
      <div class="empty-state">
        <p>Этот раздел скоро появится</p>
      </div>
    </div>
  `,
})
export class SheetPlaceholderComponent {
  readonly $sheetName = input('');
  private readonly modalController = inject(ModalController);

  protected close(): void {
    void this.modalController.dismiss();
  }
}
