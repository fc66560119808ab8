/*
 * Tests PlatformService against a made-up window, shell and status bar: first what it measures
 * once it is ready, then how it holds on to a status bar style. The shell's `plugin` builds the
 * browser version of any plug-in asked for, whatever the platform, while the status bar is
 * replaced directly so that its calls can be recorded.
 */
import { TestBed } from '@angular/core/testing';
import { StatusBarStyle } from '../codes/app-codes';
import { GlobalWindowToken } from '../start/tokens';
import { PlatformService } from './platform.service';
import { ShellService } from './shell.service';
import { StatusBarPlugin } from './status-bar.plugin';

function start(platform: string, page: object, statusBar: object = {}): PlatformService {
  const shell = { platform, plugin: (_: string, browserVersion: () => object) => browserVersion() };
  TestBed.configureTestingModule({
    providers: [
      { provide: GlobalWindowToken, useValue: page },
      { provide: ShellService, useValue: shell },
      { provide: StatusBarPlugin, useValue: statusBar },
    ],
  });
  return TestBed.inject(PlatformService);
}

describe('PlatformService', () => {
  const page = (bodyHeight: number) => ({
    screen: { width: 1920, height: 1080 },
    document: { body: { clientHeight: bodyHeight }, addEventListener: () => undefined },
    navigator,
    location: { href: 'http://localhost/' },
  });

  // On the web the body's height counts, 700 here, and the screen's 1080 steps in when the body
  // has none. On ios the screen's height counts even though the body has one. The address is the
  // same in all rows, so only the platform makes `isFromLocalWeb` differ.
  it.each([
    ['web', 700, 700, true],
    ['web', 0, 1080, true],
    ['ios', 700, 1080, false],
  ])('measures the screen: %s with a page %i high', async (platform, bodyHeight, height, isLocal) => {
    const service = start(platform, page(bodyHeight));
    await service.ready();
    expect(service.width).toBe(800);
    expect(service.height).toBe(height);
    expect(service.isFromLocalWeb).toBe(isLocal);
  });

  // Web makes no call at all, and only android sets a colour. In the last row the colour is
  // refused, yet the style still follows.
  it.each([
    ['web', '#123456', []],
    ['ios', '#123456', ['style DARK', 'style DARK']],
    ['android', '#123456', ['color #123456', 'style DARK', 'style DARK']],
    ['android', 'rgb(18, 52, 86)', ['style DARK', 'style DARK']],
  ])('keeps the status bar as asked on %s, in %s', async (platform, color, expected) => {
    vi.spyOn(console, 'warn').mockReturnValue();
    vi.useFakeTimers();
    const calls: string[] = [];
    // Shared by `setStyle` and `getInfo`, so the service reads back what it set, or what the test
    // puts here in between.
    let style: StatusBarStyle = StatusBarStyle.DEFAULT;
    const service = start(platform, page(700), {
      // Phones refuse all colours but hexadecimal ones.
      setBackgroundColor: async (bar: { color: string }) => {
        if (!bar.color.startsWith('#')) throw new Error('Invalid color');
        calls.push(`color ${bar.color}`);
      },
      setStyle: async (bar: { style: StatusBarStyle }) => {
        style = bar.style;
        calls.push(`style ${style}`);
      },
      getInfo: async () => ({ style }),
    });
    await service.fixStatusBar(color, false);
    // The service checks every 500 ms, ten times. The checks at 500 and 1000 find DARK and set
    // nothing.
    await vi.advanceTimersByTimeAsync(1200);
    // The shell puts its own style back while it starts.
    style = StatusBarStyle.LIGHT;
    // The check at 1500 finds LIGHT and sets DARK again, which is the second style call; the
    // remaining ones, up to 5000, find nothing to do.
    await vi.advanceTimersByTimeAsync(5000);
    expect(calls).toEqual(expected);
    vi.useRealTimers();
  });
});
