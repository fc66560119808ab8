import { inputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { WidgetService } from '../../../core/marketing/widget.service';
import { MainPageBlockWidgetComponent } from './main-page-block-widget.component';

it('offers the widget a container of its own, and closes it with the block', async () => {
  const widgets = TestBed.inject(WidgetService);
  const embedded = vi.fn();
  widgets.callEmbed.subscribe(embedded);
  const close = vi.spyOn(widgets, 'close').mockReturnValue();
  const block = TestBed.createComponent(MainPageBlockWidgetComponent, {
    bindings: [
      inputBinding('block', () => ({ type: 'widget', widget_hash: 'quiz' })),
      inputBinding('index', () => 4),
    ],
  });
  await block.whenStable();
  expect(embedded).toHaveBeenCalledExactlyOnceWith(['quiz', 'main-page-block-widget4']);
  expect((block.nativeElement as HTMLElement).querySelector('#main-page-block-widget4')).not.toBeNull();
  block.destroy();
  expect(close).toHaveBeenCalledWith('quiz', null);
});
