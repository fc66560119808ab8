/*
 * Checks that the store is read for a page in use and no longer once the page has been left. The
 * fake plugin hands its listener out as tell, so the test plays the state changes itself, and the
 * fake storage counts the reads.
 */
import { TestBed } from '@angular/core/testing';
import { AppPlugin } from '../../core/platform/app.plugin';
import { StorageService } from '../../core/storage/storage.service';
import { OtherTabService } from './other-tab.service';

it('reads nothing for a page that is left: iPhones would keep the next one from its store', () => {
  const loadByKeys = vi.fn(async () => []);
  let tell = (_: { isActive: boolean }) => undefined as void;
  TestBed.configureTestingModule({
    providers: [
      {
        provide: AppPlugin,
        useValue: { addListener: (_: string, listener: typeof tell) => (tell = listener) },
      },
      { provide: StorageService, useValue: { keys: async () => ({ keys: [] }), loadByKeys } },
    ],
  });
  TestBed.inject(OtherTabService).watch();
  tell({ isActive: false });
  expect(loadByKeys).toHaveBeenCalledTimes(1);
  window.dispatchEvent(new Event('pagehide'));
  // The same state change as before pagehide: the count has to stay at one.
  tell({ isActive: false });
  expect(loadByKeys).toHaveBeenCalledTimes(1);
});
