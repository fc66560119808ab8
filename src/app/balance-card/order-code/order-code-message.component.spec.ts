/*
 * Renders the message with a stubbed source of texts and compares the words without their tags.
 * The same words are expected whether or not the heavier cleaner has arrived.
 */
import { inputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { OrderCodeMessageComponent } from './order-code-message.component';

it('has its words from the start, so that the code below stays where the cashier looks', async () => {
  TestBed.configureTestingModule({
    providers: [
      { provide: VariablesStateService, useValue: { getVariable: () => '<p>Покажите <b>код</b></p>' } },
    ],
  });
  const message = TestBed.createComponent(OrderCodeMessageComponent, {
    bindings: [inputBinding('path', () => 'order-code.top-message')],
  });
  // The template writes innerHTML during change detection, so the text can't be read before that.
  await message.whenStable();
  expect((message.nativeElement as HTMLElement).textContent).toBe('Покажите код');
});
