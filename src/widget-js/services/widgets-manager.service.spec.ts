/*
 * Drives the manager through pop-ups, previews and embedded widgets on a fake clock, with a fetch
 * that answers after 100 ms.
 */
import { playBrowser } from '../../testing/widgets';
import { WidgetsManagerService } from './widgets-manager.service';
import { WidgetsTrackService } from './widgets-track.service';

const reported = vi.fn();
let manager: WidgetsManagerService;

const countPopUps = () => document.querySelectorAll('tavik-widget').length;
/**
 * Lets promises settle between timers too, so answers arrive while the clock moves.
 */
const wait = (time: number) => vi.advanceTimersByTimeAsync(time);

beforeEach(() => {
  vi.useFakeTimers();
  playBrowser();
  vi.stubGlobal('ecom', { processEvent: reported });
  vi.stubGlobal('fetch', async (address: string) => {
    await new Promise((done) => setTimeout(done, 100));
    return Response.json(address.endsWith('register') ? { widgetShowId: 'show-1' } : { settings: {} });
  });
  // A fresh manager and tracker keep awaited hashes and close times from leaking into the next
  // test.
  manager = new WidgetsManagerService(new WidgetsTrackService());
});
afterEach(() => {
  vi.useRealTimers();
  document.body.replaceChildren();
  reported.mockClear();
});

// The second call is refused while the first is awaited. After closing, 1500 ms is within the
// pause of 2000, and 2200 is past it. The clock must advance beside showWidget, whose answer would
// otherwise never come.
it('shows a pop-up once, and not again at once to whoever has closed it', async () => {
  void manager.showWidget('quiz', null);
  void manager.showWidget('quiz', null);
  await wait(200);
  expect(countPopUps()).toBe(1);
  manager.closeWidget('quiz', 'show-1');
  await wait(1500);
  await Promise.all([manager.showWidget('quiz', null), wait(200)]);
  expect(countPopUps()).toBe(0);
  await wait(500);
  await Promise.all([manager.showWidget('quiz', null), wait(200)]);
  expect(countPopUps()).toBe(1);
});

// Both hashes are still loading when asked for, so the later answer closes the earlier preview.
it('shows the last of several previews', async () => {
  void manager.previewWidget('quiz');
  void manager.previewWidget('club');
  await wait(200);
  expect(countPopUps()).toBe(1);
  void manager.manualPreviewWidget({ elementsProps: [] });
  void manager.manualPreviewWidget({ elementsProps: [] });
  await wait(200);
  expect(countPopUps()).toBe(1);
});

// The place is found at first, then removed before the answers come, so no widget is made.
it('tells marketing of no widget whose place has gone before it came', async () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  const place = document.body.appendChild(Object.assign(document.createElement('div'), { id: 'place' }));
  void manager.embedWidget('quiz', 'place');
  place.remove();
  await wait(200);
  expect(reported).not.toHaveBeenCalled();
});
