/*
 * Drives the directive on a bare input with made-up events and checks that each way of holding it
 * blocks dismissal, and each way of letting go, removal included, allows it again.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { NavigationService } from '../core/navigation/navigation.service';
import { FieldNotDismissModalDirective } from './field-not-dismiss-modal.directive';

@Component({
  selector: 'app-test-list',
  imports: [FieldNotDismissModalDirective],
  template: '<input fieldNotDismissModal />',
})
class TestList {}

it('holds the sheet while it is touched, and lets it go however that ends', () => {
  let canDismiss = true;
  // The directive calls both methods on every change, so both must exist here; the first one
  // records the last value it was given.
  const navigation = {
    setModalIsCanDismissValue: (value: boolean) => (canDismiss = value),
    setClickCanDismiss: vi.fn(),
  };
  TestBed.configureTestingModule({ providers: [{ provide: NavigationService, useValue: navigation }] });
  const list = TestBed.createComponent(TestList);
  const input = (list.nativeElement as HTMLElement).querySelector('input')!;
  for (const [start, end] of [
    ['touchstart', 'touchend'],
    ['touchstart', 'touchcancel'],
    ['focus', 'blur'],
  ]) {
    input.dispatchEvent(new Event(start));
    expect(canDismiss).toBe(false);
    input.dispatchEvent(new Event(end));
    expect(canDismiss).toBe(true);
  }
  // No touchend follows: only the directive's ngOnDestroy can bring the value back to true.
  input.dispatchEvent(new Event('touchstart'));
  list.destroy();
  expect(canDismiss).toBe(true);
});
