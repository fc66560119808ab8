/*
 * Follows the service from its creation to its answer, once with a maps script that arrives late
 * and once with none. A bare event target plays the window, so each test decides when the page has
 * loaded and what it holds by then.
 */
import { TestBed } from '@angular/core/testing';
import { GlobalWindowToken } from '../../core/start/tokens';
import { MapsScriptService } from './maps-script.service';

describe('MapsScriptService', () => {
  let page: EventTarget & { document: { readyState: string }; ymaps?: object };

  beforeEach(() => {
    page = Object.assign(new EventTarget(), { document: { readyState: 'loading' } });
    TestBed.configureTestingModule({ providers: [{ provide: GlobalWindowToken, useValue: page }] });
  });

  // The service starts waiting as soon as it is injected, so the script is put on the page after
  // that and before the load event.
  it('waits for a script that is still on its way, and until it is ready', async () => {
    const mapsScriptService = TestBed.inject(MapsScriptService);
    let getReady!: () => void;
    const ymaps = { ready: (callback: () => void) => (getReady = callback) };
    page.ymaps = ymaps;
    page.dispatchEvent(new Event('load'));
    // The service goes on in a later microtask after the event, so ready has not been called yet
    // when dispatchEvent returns.
    await vi.waitFor(() => expect(getReady).toBeDefined());
    expect(mapsScriptService.$isReady()).toBe(false);
    getReady();
    expect(await mapsScriptService.load()).toBe(ymaps);
    expect([mapsScriptService.$isReady(), mapsScriptService.$isMissing()]).toEqual([true, false]);
  });

  it('knows that there are no maps only once the page has loaded', async () => {
    const mapsScriptService = TestBed.inject(MapsScriptService);
    expect(mapsScriptService.$isMissing()).toBe(false);
    page.dispatchEvent(new Event('load'));
    expect(await mapsScriptService.load()).toBeUndefined();
    expect([mapsScriptService.$isReady(), mapsScriptService.$isMissing()]).toEqual([false, true]);
  });
});
