/*
 * Plays several browser tabs in one run: each has its own services, while the stored records, the
 * mark in localStorage and the restart mock are common to them. One tab begins a change, another
 * notices the mark when it next writes or is asked, and fake timers show when its restart falls
 * due.
 */
import { EnvironmentInjector, createEnvironmentInjector } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { MemoryPreferences } from '../../../testing/memory-preferences';
import { PreferencesPlugin } from '../platform/preferences.plugin';
import { RestartService } from '../start/restart.service';
import { SharedCustomerService } from './shared-customer.service';
import { StorageService } from './storage.service';

describe('SharedCustomerService', () => {
  const restart = vi.fn();
  let device: MemoryPreferences;

  function openTab() {
    const tab = createEnvironmentInjector(
      [
        SharedCustomerService,
        StorageService,
        { provide: RestartService, useValue: { restart } },
        { provide: PreferencesPlugin, useValue: device },
      ],
      TestBed.inject(EnvironmentInjector),
    );
    return { customer: tab.get(SharedCustomerService), storage: tab.get(StorageService) };
  }

  beforeEach(() => {
    vi.useFakeTimers();
    vi.clearAllMocks();
    device = new MemoryPreferences();
  });
  afterEach(() => vi.useRealTimers());

  it('keeps a tab from writing for the last customer, and starts it anew once the next one is there', async () => {
    const last = openTab();
    const next = openTab();
    next.customer.beginChange();
    // Dropped, as the mark is no longer this tab's own. Noticing the unfinished mark also sets a
    // restart 10 s ahead, so 3 s bring none.
    await last.storage.set('cart', 'of the last one');
    await next.storage.set('cart', 'of the next one');
    await vi.advanceTimersByTimeAsync(3000);
    expect(restart).not.toHaveBeenCalled();
    next.customer.endChange();
    // The question itself makes the tab see the finished mark and replace the long wait with a
    // delay of 0.
    expect(last.customer.isOvertaken()).toBe(true);
    await vi.advanceTimersByTimeAsync(0);
    expect(restart).toHaveBeenCalledOnce();
    expect(device.stored.get('cart')).toBe('of the next one');
    expect(openTab().customer.isOvertaken()).toBe(false);
  });

  it('waits for no tab that was closed meanwhile, and lets the first of two decide', async () => {
    const [second, first] = [openTab().customer, openTab().customer];
    first.beginChange();
    second.beginChange();
    // The second found the first's mark and wrote none. Without endChange its wait runs the full
    // 10 s.
    expect([first.isOvertaken(), second.isOvertaken()]).toEqual([false, true]);
    await vi.advanceTimersByTimeAsync(10_000);
    expect(restart).toHaveBeenCalledOnce();
  });
});
