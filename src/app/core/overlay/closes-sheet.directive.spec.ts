/*
 * Checks on fake timers that the guard against a second tap starts when the sheet goes, not when
 * its button is tapped.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ClosesSheetDirective } from './closes-sheet.directive';

@Component({ imports: [ClosesSheetDirective], template: '<button appClosesSheet>OK</button>' })
class SheetComponent {}

it('keeps a late second tap from what lay under the sheet, and no later one', () => {
  vi.useFakeTimers();
  const sheet = TestBed.createComponent(SheetComponent);
  const menu = document.body.appendChild(document.createElement('button'));
  const open = vi.fn();
  menu.addEventListener('click', open);
  const tap = (button: HTMLElement) =>
    button.dispatchEvent(new MouseEvent('click', { bubbles: true, detail: 1 }));

  tap((sheet.nativeElement as HTMLElement).querySelector('button')!);
  vi.advanceTimersByTime(1000);
  // The sheet outlives its tap by 1000 ms; a tap right after its removal is swallowed, one another
  // 1000 ms later gets through.
  sheet.destroy();
  tap(menu);
  expect(open).not.toHaveBeenCalled();
  vi.advanceTimersByTime(1000);
  tap(menu);
  expect(open).toHaveBeenCalledOnce();
  menu.remove();
  vi.useRealTimers();
});
