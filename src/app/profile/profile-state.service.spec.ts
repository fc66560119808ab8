import { DestroyRef } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ApiService } from '../core/api/api.service';
import type { BuyerInfo } from '../core/api/records/buyer-info';
import { AlertService } from '../core/overlay/alert.service';
import { RequestDelayToken } from '../core/start/tokens';
import { ProfileStateService } from './profile-state.service';

describe('ProfileStateService', () => {
  const buyerInfo = vi.fn<() => Promise<BuyerInfo>>();
  const error = vi.fn();
  const openScreen = () => TestBed.runInInjectionContext(() => new ProfileStateService());

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [
        { provide: AlertService, useValue: { error } },
        { provide: RequestDelayToken, useValue: 0 },
        { provide: ApiService, useValue: { buyerInfo, buyerUpdate: async (payload: BuyerInfo) => payload } },
      ],
    });
  });

  it('shows a new name on the next screen, without asking again', async () => {
    const destroyRef = TestBed.inject(DestroyRef);
    buyerInfo.mockResolvedValue({ name: 'Анна' });
    const form = openScreen();
    await form.fetchProfile(false, destroyRef);
    await form.buyerUpdate({ name: 'Инна' }, destroyRef);
    const next = openScreen();
    await next.fetchProfile(false, destroyRef);
    expect(next.$data()).toEqual({ name: 'Инна' });
    expect(buyerInfo).toHaveBeenCalledTimes(1);
  });

  it('leaves it to the screen to tell of a failure', async () => {
    const failure = { error_description: 'Нет связи' };
    buyerInfo.mockRejectedValue(failure);
    const state = openScreen();
    await expect(state.fetchProfile(false, TestBed.inject(DestroyRef))).rejects.toBe(failure);
    expect(error).not.toHaveBeenCalled();
    expect(state.$isErrorResponse()).toBe(true);
  });
});
