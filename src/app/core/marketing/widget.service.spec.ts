/*
 * Plays the browser's part in loading the widget engine: the tests fire load and error events on
 * the service's link and script themselves. The engine is a pair of spies, so they can tell what
 * was shown or embedded, and how often. Fake timers move the service through its waits and
 * retries.
 */
import { TestBed } from '@angular/core/testing';
import { GlobalWindowToken } from '../start/tokens';
import type { WidgetEngine } from './ecom-bridge';
import { WidgetService } from './widget.service';

describe('WidgetService', () => {
  const engine = { show: vi.fn(), embed: vi.fn() };

  /** Its styles come first, then its script. */
  async function finishLoading(): Promise<void> {
    // The engine has to be on the window before the script reports that it has loaded, as a real
    // script would have put it there.
    TestBed.inject(GlobalWindowToken).ecom = { widget: engine as unknown as WidgetEngine };
    for (const part of ['link', 'script']) {
      document.querySelector(part)!.dispatchEvent(new Event('load'));
      // Lets the service go on after the styles before the script is looked up.
      await vi.advanceTimersByTimeAsync(0);
    }
  }

  beforeEach(() => {
    vi.useFakeTimers();
    vi.clearAllMocks();
    document.body.innerHTML = '<div id="place"></div>';
  });

  afterEach(() => vi.useRealTimers());

  it('shows what was asked for before the engine came', async () => {
    const widgetService = TestBed.inject(WidgetService);
    // Not awaited: the engine is not even being fetched yet, so waiting here would hold up the
    // test.
    void widgetService.show('quiz', null);
    widgetService.loadBundle();
    await vi.advanceTimersByTimeAsync(0);
    expect(engine.show).not.toHaveBeenCalled();
    await finishLoading();
    expect(engine.show).toHaveBeenCalledExactlyOnceWith('quiz', null, undefined);
  });

  it('fetches an engine that got lost again: for a block by itself, for a pop-up with the next tap', async () => {
    const widgetService = TestBed.inject(WidgetService);
    widgetService.loadBundle();
    // This tap meets the failing load and is answered with false, so it is not shown later.
    const tapped = widgetService.show('quiz', null);
    document.querySelector('link')!.dispatchEvent(new Event('error'));
    expect(await tapped).toBe(false);
    // Asked for between two failures, the block has to outlast the second one and still be drawn
    // once, without being asked for again.
    widgetService.callEmbed.next(['quiz', 'place']);
    void widgetService.show('quiz', null);
    await vi.advanceTimersByTimeAsync(1000);
    document.querySelector('link')!.dispatchEvent(new Event('error'));
    await vi.advanceTimersByTimeAsync(3000);
    await finishLoading();
    expect(engine.embed).toHaveBeenCalledExactlyOnceWith('quiz', 'place');
  });

  it('draws one widget into each place, and none where the block has gone', async () => {
    const widgetService = TestBed.inject(WidgetService);
    widgetService.loadBundle();
    await finishLoading();
    widgetService.callEmbed.next(['quiz', 'place']);
    // The document has no element with this id, so no call to the engine may follow.
    widgetService.callEmbed.next(['quiz', 'gone']);
    // The page is refreshed at once.
    await vi.advanceTimersByTimeAsync(500);
    // The same widget for the same element half a second later: the place is taken, and the count
    // must stay at one.
    widgetService.callEmbed.next(['quiz', 'place']);
    await vi.advanceTimersByTimeAsync(2000);
    expect(engine.embed).toHaveBeenCalledExactlyOnceWith('quiz', 'place');
  });
});
