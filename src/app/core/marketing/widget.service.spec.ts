import { TestBed } from '@angular/core/testing';
import { GlobalWindowToken } from '../start/tokens';
import type { WidgetEngine } from './ecom-bridge';
import { WidgetService } from './widget.service';

describe('WidgetService', () => {
  const engine = { show: vi.fn(), embed: vi.fn() };

  function finishLoading(): void {
    TestBed.inject(GlobalWindowToken).ecom = { widget: engine as unknown as WidgetEngine };
    for (const part of document.querySelectorAll('link, script')) part.dispatchEvent(new Event('load'));
  }

  beforeEach(() => {
    vi.useFakeTimers();
    vi.clearAllMocks();
    document.body.innerHTML = '<div id="place"></div>';
  });

  afterEach(() => vi.useRealTimers());

  it('shows what was asked for before the engine came', async () => {
    const widgetService = TestBed.inject(WidgetService);
    void widgetService.show('quiz', null);
    widgetService.loadBundle();
    await vi.advanceTimersByTimeAsync(0);
    expect(engine.show).not.toHaveBeenCalled();
    finishLoading();
    await vi.advanceTimersByTimeAsync(0);
    expect(engine.show).toHaveBeenCalledExactlyOnceWith('quiz', null, undefined);
  });

  it('draws one widget into each place, and none where the block has gone', async () => {
    const widgetService = TestBed.inject(WidgetService);
    widgetService.loadBundle();
    finishLoading();
    widgetService.callEmbed.next(['quiz', 'place']);
    widgetService.callEmbed.next(['quiz', 'gone']);
    // The page is refreshed at once.
    await vi.advanceTimersByTimeAsync(500);
    widgetService.callEmbed.next(['quiz', 'place']);
    await vi.advanceTimersByTimeAsync(2000);
    expect(engine.embed).toHaveBeenCalledExactlyOnceWith('quiz', 'place');
  });
});
