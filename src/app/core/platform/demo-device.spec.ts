/*
 * Tests DemoDevice through the services that the app itself injects, with a made-up window in
 * place of the real one. `start` builds and provides that window; the device comes to life when a
 * test first injects ShellService or a plug-in, and its message listener then lands in `receive`.
 * From there `tell` plays the page around the app, and `told` records what is posted back to it.
 */
import { TestBed } from '@angular/core/testing';
import { ClockService } from '../clock/clock.service';
import { GlobalWindowToken } from '../start/tokens';
import { AppPlugin } from './app.plugin';
import { DemoDeviceSettings } from './demo-device';
import { NetworkPlugin } from './network.plugin';
import { ShellService } from './shell.service';
import { StatusBarPlugin } from './status-bar.plugin';

describe('DemoDevice', () => {
  let receive: (message: { origin: string; data: unknown }) => void = () => undefined;
  const told = vi.fn();
  const send = vi.fn(async () => new Response());
  let page: { fetch: typeof fetch };

  function start(settings?: DemoDeviceSettings): void {
    told.mockClear();
    page = {
      DEMO_DEVICE: settings,
      document,
      navigator,
      screen: {},
      location: { origin: 'https://cafe.example' },
      parent: { postMessage: told },
      fetch: send,
      // The event's name is ignored: `receive` is whichever listener was registered last.
      addEventListener: (_: string, listener: typeof receive) => (receive = listener),
    } as unknown as typeof page;
    TestBed.configureTestingModule({ providers: [{ provide: GlobalWindowToken, useValue: page }] });
  }

  const tell = (device: string, value?: unknown, origin = 'https://cafe.example') =>
    receive({ origin, data: { device, value } });

  it('plays the phone for the page around the app', async () => {
    start({ platform: 'ios', width: 390 });
    expect(TestBed.inject(ShellService).platform).toBe('ios');

    const opened = vi.fn();
    await TestBed.inject(AppPlugin).addListener('appUrlOpen', opened);
    // The plug-in has no member `appUrlOpen`, so the value goes to the listeners instead of being
    // kept as an answer.
    tell('App.appUrlOpen', { url: 'https://cafe.example/promocode' });
    expect(opened).toHaveBeenCalledWith({ url: 'https://cafe.example/promocode' });

    const back = vi.fn();
    document.addEventListener('backbutton', back, { once: true });
    tell('back');
    expect(back).toHaveBeenCalled();

    await TestBed.inject(StatusBarPlugin).setStyle({ style: 'DARK' });
    expect(told).toHaveBeenCalledWith(
      { deviceCall: 'StatusBar.setStyle', value: { style: 'DARK' } },
      'https://cafe.example',
    );
  });

  it('starts with the clock that it is given', () => {
    // The device replaces the global `Date.now`, which must be put back or later tests would run
    // with a shifted clock.
    const { now } = Date;
    start({ clock: '2027-03-05T23:30' });
    TestBed.inject(ShellService);
    // The clock string names no time zone and is read as local time, as `getHours` is, hence 23.
    expect(new Date(TestBed.inject(ClockService).now()).getHours()).toBe(23);
    Date.now = now;
  });

  it('takes the network away and gives it back', async () => {
    start({});
    const network = TestBed.inject(NetworkPlugin);
    const changed = vi.fn();
    await network.addListener('networkStatusChange', changed);
    // One message does three things: it fires the event, sets the answer of `getStatus` and makes
    // `page.fetch` throw before `send` is reached.
    tell('network', 'offline');
    expect(changed).toHaveBeenCalledWith({ connected: false, connectionType: 'none' });
    expect((await network.getStatus()).connected).toBe(false);
    await expect(page.fetch('/')).rejects.toThrow();

    tell('network', 'ok');
    expect((await network.getStatus()).connected).toBe(true);
    await expect(page.fetch('/')).resolves.toBeInstanceOf(Response);
  });

  it('does nothing for a foreign page, nor where the host page has not asked for it', async () => {
    start({});
    const network = TestBed.inject(NetworkPlugin);
    tell('network', 'offline', 'https://stranger.example');
    expect((await network.getStatus()).connected).toBe(true);

    TestBed.resetTestingModule();
    // Without settings no listener is registered, so the one from the first start has to go, or
    // `tell` would still reach the old device.
    receive = () => undefined;
    start();
    const plugin = TestBed.inject(NetworkPlugin);
    tell('network', 'offline');
    expect((await plugin.getStatus()).connected).toBe(true);
    expect(page.fetch).toBe(send);
    expect(told).not.toHaveBeenCalled();
  });
});
