/*
 * Opens a sheet through the navigation service, with a registry that holds just the test
 * component, and follows the name of its dialog while the contents change. Test and sheet share
 * the `text` signal, which is filled only after the sheet has been drawn without a heading.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { PATIENCE } from '../../../testing/patience';
import { MODAL_REGISTRY } from '../navigation/modal-registry';
import { NavigationService } from '../navigation/navigation.service';
import { SheetComponent } from './sheet.component';

/**
 * Stands outside the class because the toolkit creates the component and the test gets no instance
 * to set it on.
 */
const text = signal('');

@Component({
  selector: 'app-test-sheet',
  imports: [SheetComponent],
  template: `
    <app-sheet #sheet closeBy="none">
      <div [innerHTML]="text()"></div>
      <footer><button type="button" (click)="sheet.close('chosen')">Выбрать</button></footer>
    </app-sheet>
  `,
})
class TestSheet {
  protected readonly text = text;
}

it('calls the dialog by its heading, also when that comes late with its contents, and hands back a result', async () => {
  TestBed.configureTestingModule({
    providers: [
      provideIonicAngular({ useSetInputAPI: true, animated: false }),
      { provide: MODAL_REGISTRY, useValue: { CutleryModal: async () => TestSheet } },
    ],
  });
  const result = TestBed.inject(NavigationService).openCutleryModal();
  const name = () =>
    document
      .querySelector('ion-modal')
      ?.shadowRoot?.querySelector('[role=dialog]')
      ?.getAttribute('aria-label');
  // The empty string shows that the frame has already named the dialog once and found no heading.
  await vi.waitFor(() => expect(name()).toBe(''), PATIENCE);
  text.set('<h1>Спасибо за заказ!</h1><p>Хлеб уже в печи.</p>');
  // The new text causes another render, after which the frame looks for a heading again. The
  // paragraph is no part of the name.
  await vi.waitFor(() => expect(name()).toBe('Спасибо за заказ!'));

  document.querySelector<HTMLElement>('app-test-sheet footer button')!.click();
  expect(await result).toBe('chosen');
});
