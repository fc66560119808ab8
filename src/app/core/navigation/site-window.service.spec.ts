/*
 * Runs `SiteWindowService` against a fake window that writes each opening, redirect and closing
 * into `steps`, so the tests can compare whole sequences. `windows` prepares the injector and must
 * come before any use of it.
 */
import { TestBed } from '@angular/core/testing';
import { AlertService } from '../overlay/alert.service';
import { PlatformService } from '../platform/platform.service';
import { GlobalWindowToken } from '../start/tokens';
import { SiteWindowService } from './site-window.service';

const site = 'https://site.example/';

describe('SiteWindowService', () => {
  /** What happened to windows, in order. */
  let steps: unknown[];
  // Makes `open` return null, as a browser does when it blocks a window. It is read at each call,
  // so a test may set it after `windows()`.
  let isRefused: boolean;
  const confirm = vi.fn();

  const windows = (isInBrowser = true) => {
    steps = [];
    // `opener` starts with a value, so finding null later proves that the service has cleared it.
    const opened = {
      opener: 'the app',
      location: { replace: (address: string) => steps.push(`sent to ${address}`) },
      close: () => steps.push('closed'),
    };
    const open = (...all: string[]) => {
      steps.push(all.join(' '));
      return isRefused ? null : opened;
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: AlertService, useValue: { confirm } },
        { provide: GlobalWindowToken, useValue: { open, location: { href: '' } } },
        { provide: PlatformService, useValue: { isInBrowser } },
      ],
    });
    return { service: TestBed.inject(SiteWindowService), opened };
  };

  beforeEach(() => {
    isRefused = false;
    confirm.mockReset().mockResolvedValue(true);
  });

  it('has a window open before the work that leads to its site, and closes it when that leads nowhere', async () => {
    const { service, opened } = windows();
    // Not awaited yet: the next check must see the window while the work is still pending.
    const working = service.openDuring(async () => {
      await Promise.resolve();
      service.open(site);
    });
    expect(steps).toEqual(['about:blank _blank']);
    expect(opened.opener).toBeNull();
    await working;
    // `splice(0)` also empties the log, so the next check sees only what follows.
    expect(steps.splice(0)).toEqual(['about:blank _blank', `sent to ${site}`]);

    await expect(service.openDuring(() => Promise.reject(new Error('refused')))).rejects.toThrow('refused');
    expect(steps.splice(0)).toEqual(['about:blank _blank', 'closed']);
    // After the failure no early window is left, so this address opens one of its own.
    service.open(site);
    expect(steps).toEqual([`${site} _blank`]);
  });

  it('asks for another tap when the browser has forgotten the last one, and then leads there in any case', async () => {
    const { service } = windows();
    isRefused = true;
    service.open(site);
    await vi.waitFor(() => expect(TestBed.inject(GlobalWindowToken).location.href).toBe(site));
    // The first attempt answers the tap, the second follows the confirmation. Both are refused, so
    // the app's own location changes.
    expect(steps).toEqual([`${site} _blank`, `${site} _blank`]);
    expect(confirm).toHaveBeenCalledOnce();
  });

  it('leaves calls to the phone: their window would stay empty over the app', async () => {
    const { service } = windows();
    await service.openDuring(async () => service.open('tel:+74950000000'));
    expect(steps).toEqual(['about:blank _blank', 'closed']);
    expect(TestBed.inject(GlobalWindowToken).location.href).toBe('tel:+74950000000');
  });

  it('opens no window ahead of time in an app that has only one', async () => {
    const { service } = windows(false);
    isRefused = true;
    await service.openDuring(async () => service.open(site));
    // With `noopener` the result is null even on success, so null must not lead to a question
    // here.
    expect(steps).toEqual([`${site} _blank noopener`]);
    expect(confirm).not.toHaveBeenCalled();
  });
});
