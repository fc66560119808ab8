import { TestBed } from '@angular/core/testing';
import { CodeLoaderService } from '../../core/navigation/code-loader.service';
import { GlobalWindowToken } from '../../core/start/tokens';
import { MapsScriptService } from './maps-script.service';

describe('MapsScriptService', () => {
  const load = vi.fn();
  const ymaps = { ready: (callback: () => void) => callback() };
  let page: EventTarget & { document: { readyState: string }; ymaps?: object };

  beforeEach(() => {
    load.mockReset().mockImplementation(() => new Promise((resolve) => setTimeout(resolve)));
    page = Object.assign(new EventTarget(), { document: { readyState: 'loading' } });
    TestBed.configureTestingModule({
      providers: [
        { provide: GlobalWindowToken, useValue: page },
        { provide: CodeLoaderService, useValue: { load } },
      ],
    });
  });

  it('takes the host page’s own script, also one that is still on its way', async () => {
    const script = TestBed.inject(MapsScriptService).load();
    page.ymaps = ymaps;
    page.dispatchEvent(new Event('load'));
    expect(await script).toBe(ymaps);
    expect(load).not.toHaveBeenCalled();
  });

  it('fetches the stand-in once for several maps, and anew after a failure', async () => {
    page.document.readyState = 'complete';
    const mapsScriptService = TestBed.inject(MapsScriptService);
    expect(await Promise.all([mapsScriptService.load(), mapsScriptService.load()])).toEqual([
      undefined,
      undefined,
    ]);
    expect(load).toHaveBeenCalledTimes(1);
    load.mockImplementation(async () => (page.ymaps = ymaps));
    expect(await mapsScriptService.load()).toBe(ymaps);
  });
});
