/*
 * Follows a widget block from its request for a widget to its end, and the room that it keeps free
 * meanwhile. No widget engine fills the container here, so the second test ends in the case where
 * none came.
 */
import { inputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { WidgetService } from '../../../core/marketing/widget.service';
import { StorageService } from '../../../core/storage/storage.service';
import { MainPageBlockWidgetComponent } from './main-page-block-widget.component';

function makeBlock() {
  return TestBed.createComponent(MainPageBlockWidgetComponent, {
    bindings: [
      inputBinding('block', () => ({ type: 'widget', widget_hash: 'quiz' })),
      inputBinding('index', () => 4),
    ],
  });
}

it('offers the widget a container of its own, and closes it with the block', async () => {
  const widgetService = TestBed.inject(WidgetService);
  const embedded = vi.fn();
  // Subscribed before the block is made, because the request goes out while the block initialises.
  widgetService.callEmbed.subscribe(embedded);
  const close = vi.spyOn(widgetService, 'close').mockReturnValue();
  const block = makeBlock();
  await block.whenStable();
  // The container's id ends in the index 4 that makeBlock binds.
  expect(embedded).toHaveBeenCalledExactlyOnceWith(['quiz', 'main-page-block-widget4']);
  expect((block.nativeElement as HTMLElement).querySelector('#main-page-block-widget4')).not.toBeNull();
  block.destroy();
  expect(close).toHaveBeenCalledWith('quiz', null);
});

it('keeps the place that the widget took last time, and gives it back when none comes', async () => {
  vi.useFakeTimers();
  // The key is made of the prefix and the block's widget_hash, here quiz.
  await TestBed.inject(StorageService).set('widgetHeight_quiz', 120);
  const block = makeBlock();
  const height = () => (block.nativeElement as HTMLElement).querySelector('div')!.style.minHeight;
  await vi.advanceTimersByTimeAsync(100);
  expect(height()).toBe('120px');
  // 6100 ms in all, past the 5000 that the block waits.
  await vi.advanceTimersByTimeAsync(6000);
  expect(height()).toBe('0px');
  vi.useRealTimers();
});
