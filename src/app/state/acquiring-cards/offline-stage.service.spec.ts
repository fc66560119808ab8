/*
 * Runs the early loading of till data against a faked API and checks what is requested and what
 * the customer gets to see. The cards state service is the real one, so its request and its
 * handling of failures are tested along with it.
 */
import { TestBed } from '@angular/core/testing';
import { ApiService } from '../../core/api/api.service';
import { AlertService } from '../../core/overlay/alert.service';
import { OfflineStageService } from './offline-stage.service';

describe('OfflineStageService', () => {
  const api = {
    ready: () => Promise.resolve(),
    buyerInfo: vi.fn(),
    loadAcquiringCard: vi.fn(),
    generateCode: vi.fn(),
  };
  const alertService = { error: vi.fn() };

  // The call isn't awaited before the fake timers have run: a step waiting for a timer would
  // otherwise never finish.
  const cache = async () => {
    const done = TestBed.inject(OfflineStageService).cacheOfflineData();
    await vi.runAllTimersAsync();
    return done;
  };

  beforeEach(() => {
    vi.useFakeTimers();
    TestBed.configureTestingModule({
      providers: [
        { provide: ApiService, useValue: api },
        { provide: AlertService, useValue: alertService },
      ],
    });
    // The fakes are shared by all tests, so calls and answers of the test before must go.
    for (const request of [api.buyerInfo, api.loadAcquiringCard, api.generateCode]) {
      request.mockReset().mockResolvedValue({ success: true });
    }
  });
  afterEach(() => void vi.useRealTimers());

  it('keeps no till code that could charge a saved card', async () => {
    api.loadAcquiringCard.mockResolvedValue({ success: true, data: [{ id: 'c1' }, { id: 'c2' }] });
    await cache();
    // No shop settings are loaded here, so the acquirer's id is sent as null.
    expect(api.loadAcquiringCard).toHaveBeenCalledWith({ acquiring_id: null });
    // Comparing the whole list of calls also rules out a second code, made for one of the two
    // saved cards.
    expect(api.generateCode.mock.calls).toEqual([[{ card_payment: false }, false, { inBackground: true }]]);
  });

  it('gets the till code even when profile and cards fail, and shows nothing', async () => {
    const log = vi.spyOn(console, 'error').mockImplementation(() => undefined);
    api.buyerInfo.mockRejectedValue({ success: false });
    api.loadAcquiringCard.mockRejectedValue({ success: false });
    await cache();
    expect(api.generateCode).toHaveBeenCalledWith({ card_payment: false }, false, { inBackground: true });
    // One entry each for profile and cards. The code request succeeds and adds none.
    expect(log).toHaveBeenCalledTimes(2);
    expect(alertService.error).not.toHaveBeenCalled();
  });
});
