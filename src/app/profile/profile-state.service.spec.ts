/*
 * Checks how the profile state keeps the customer's record right across screens, late answers and
 * lost answers. Every screen gets its own instance of the service, while the cache behind them is
 * shared within a test. The API is a stub: an update gives back the fields it was sent unless a
 * case makes it fail, and then the record that is fetched afterwards decides whether the save
 * counts as done.
 */
import { DestroyRef } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ApiService } from '../core/api/api.service';
import type { BuyerInfo } from '../core/api/records/buyer-info';
import { AlertService } from '../core/overlay/alert.service';
import { RequestDelayToken } from '../core/start/tokens';
import { getSaveInfoPayload, setInputData } from './default-profile/profile-form';
import { ProfileStateService } from './profile-state.service';

/**
 * Without a gender on purpose: the last case of the table below needs such a child.
 */
const sasha = { name: 'Саша', birth_date: '2020-01-01' };

describe('ProfileStateService', () => {
  const buyerInfo = vi.fn<() => Promise<BuyerInfo>>();
  const error = vi.fn();
  const buyerUpdate = vi.fn<(fields: BuyerInfo) => Promise<object>>();
  const lost = new Error('no answer');
  // Built by hand in the injection context, because an injected service would be the same instance
  // for each screen.
  const openScreen = () => TestBed.runInInjectionContext(() => new ProfileStateService());

  beforeEach(() => {
    buyerUpdate.mockReset().mockImplementation(async (fields) => fields);
    TestBed.configureTestingModule({
      providers: [
        { provide: AlertService, useValue: { error } },
        { provide: RequestDelayToken, useValue: 0 },
        { provide: ApiService, useValue: { buyerInfo, buyerUpdate } },
      ],
    });
  });

  it('shows a new name on the next screen, without asking again', async () => {
    const destroyRef = TestBed.inject(DestroyRef);
    buyerInfo.mockResolvedValue({ name: 'Анна' });
    const form = openScreen();
    await form.fetchProfile(false, destroyRef);
    await form.buyerUpdate({ name: 'Инна' });
    const next = openScreen();
    await next.fetchProfile(false, destroyRef);
    // The second instance has no data of its own, so the name can only come from the cache that
    // the save has filled.
    expect(next.$data()).toEqual({ name: 'Инна' });
    expect(buyerInfo).toHaveBeenCalledTimes(1);
  });

  // The refresh starts before the save and is answered after it. Saving begins a newer choice, so
  // the answer with the old name counts as overtaken and is dropped.
  it('shows what was saved last, however late an older record comes', async () => {
    let answer!: (buyer: BuyerInfo) => void;
    // Hangs until the test calls answer. A promise runs its executor at once, so answer is set
    // before anything uses it.
    buyerInfo.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
    const state = openScreen();
    const refreshed = state.fetchProfile(true, TestBed.inject(DestroyRef));
    await state.buyerUpdate({ name: 'Инна' });
    answer({ name: 'Анна' });
    await refreshed;
    expect(state.$data()).toEqual({ name: 'Инна' });
  });

  it('leaves it to the screen to tell of a failure', async () => {
    const failure = { error_description: 'Нет связи' };
    buyerInfo.mockRejectedValue(failure);
    const state = openScreen();
    // No isShown is passed, so the failure comes back to the caller, as the same object.
    await expect(state.fetchProfile(false, TestBed.inject(DestroyRef))).rejects.toBe(failure);
    expect(error).not.toHaveBeenCalled();
    expect(state.$isErrorResponse()).toBe(true);
  });

  // Each row holds the fields sent and the record found afterwards. Capitals are ignored only in
  // the e-mail address and outer spaces are trimmed; the date and the flag have to be brought to
  // one form when the record is read, as they are compared as text.
  it.each([
    ['a name', { name: 'Инна' }, { name: 'Инна' }],
    [
      'what the backend writes in its own way',
      { email: 'Anna@cafe.ru ', birth_date: '1990-05-17', is_refused_receive_messages: true },
      {
        email: 'anna@cafe.ru',
        birth_date: '1990-05-17T00:00:00+03:00',
        is_refused_receive_messages: 1,
      },
    ],
    [
      'children, also where nobody has told whether one is a girl',
      getSaveInfoPayload({ children: setInputData({ children: [sasha] }).children }),
      { children: [{ ...sasha, gender: '' }] },
    ],
  ])('takes %s for saved when only the answer was lost', async (_, fields, record) => {
    // The update rejects, but the backend may have saved all the same; only the record can tell.
    buyerUpdate.mockRejectedValue(lost);
    buyerInfo.mockResolvedValue(record as BuyerInfo);
    await expect(openScreen().buyerUpdate(fields)).resolves.toMatchObject({});
    // Now the record doesn't hold the fields: the name differs by its capital, the e-mail address
    // is absent, and the child has a gender that nobody sent.
    buyerInfo.mockResolvedValue({ name: 'инна', children: [{ ...sasha, gender: 'female' }] });
    // The caller gets the first error, that of the update itself.
    await expect(openScreen().buyerUpdate(fields)).rejects.toBe(lost);
  });
});
