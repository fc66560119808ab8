/*
 * Renders the sheet with a text set by the test, and checks both what survives in the markup and
 * that the button leads to closeModal.
 */
import { TestBed } from '@angular/core/testing';
import { NavigationService } from '../../core/navigation/navigation.service';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { AgreementTextModalComponent } from './agreement-text-modal.component';

it("shows the organisation's text with its look and closes by its button", async () => {
  const closeModal = vi.fn().mockResolvedValue(undefined);
  TestBed.configureTestingModule({ providers: [{ provide: NavigationService, useValue: { closeModal } }] });
  // The colour has to survive, as the organisation styles its own texts, while the script in the
  // image's onerror must not reach the page.
  TestBed.inject(VariablesStateService).setVariables({
    'agreement.newsletter': '<p style="color: red">Согласен<img src="x" onerror="steal()"></p>',
  });
  const sheet = TestBed.createComponent(AgreementTextModalComponent);
  // Inputs are set by their public name, which includes the dollar sign here.
  sheet.componentRef.setInput('$agreementTextPath', 'agreement.newsletter');
  await sheet.whenStable();

  const element = sheet.nativeElement as HTMLElement;
  expect(element.querySelector('p')).toMatchObject({ textContent: 'Согласен', style: { color: 'red' } });
  expect(element.innerHTML).not.toContain('steal');
  element.querySelector('button')?.click();
  expect(closeModal).toHaveBeenCalled();
});
