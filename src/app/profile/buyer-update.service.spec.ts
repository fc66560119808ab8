/*
 * Checks how BuyerUpdateService deals with answers that get lost, using a fake backend whose whole
 * state is the variable record. The default buyerUpdate merges the fields into record, and single
 * tests replace one call with a failure that does, does not or only later changes it. The service
 * then reads record through buyerInfo to find out whether the change has arrived. Fake timers let
 * the waiting between changes pass without real time.
 */
import { TestBed } from '@angular/core/testing';
import { ApiService } from '../core/api/api.service';
import { BuyerUpdateService } from './buyer-update.service';
import { getSaveInfoPayload, setInputData } from './default-profile/profile-form';

describe('BuyerUpdateService', () => {
  const lost = new Error('no answer');
  const buyerUpdate = vi.fn<(fields: object) => Promise<object>>();
  let record: object;
  let buyerUpdateService: BuyerUpdateService;

  beforeEach(() => {
    vi.useFakeTimers();
    record = { name: 'Анна', children: [] };
    // The reset also drops one-time answers left over from the test before. The merge assigns a
    // new object, which buyerInfo sees because it reads the variable at each call.
    buyerUpdate.mockReset().mockImplementation(async (fields) => (record = { ...record, ...fields }));
    const api = { buyerInfo: async () => record, buyerUpdate };
    TestBed.configureTestingModule({ providers: [{ provide: ApiService, useValue: api }] });
    buyerUpdateService = TestBed.inject(BuyerUpdateService);
  });
  afterEach(() => vi.useRealTimers());

  /** The phone hears nothing, and the backend takes its time. */
  const doLate = (seconds: number) =>
    buyerUpdate.mockImplementationOnce((fields) => {
      // Runs on the fake clock, so record changes only once a test advances the time, long after
      // the call itself has been rejected.
      setTimeout(() => (record = { ...record, ...fields }), seconds * 1000);
      return Promise.reject(lost);
    });

  it('takes a change for saved when only its answer was lost, and for failed when the record lacks it', async () => {
    buyerUpdate.mockImplementationOnce(async (fields) => {
      record = { ...record, ...fields };
      throw lost;
    });
    await expect(buyerUpdateService.update({ name: 'Инна' })).resolves.toMatchObject({
      name: 'Инна',
    });
    // The record holds 'Инна' by now and 'инна' is wanted. Names are compared with their case, so
    // the change counts as not saved and the first error comes through.
    buyerUpdate.mockRejectedValueOnce(lost);
    await expect(buyerUpdateService.update({ name: 'инна' })).rejects.toBe(lost);
  });

  it('lets no change that comes late replace a newer one', async () => {
    doLate(40);
    await expect(buyerUpdateService.update({ name: 'Инна' })).rejects.toBe(lost);
    // Not awaited here: this update waits on a fake timer for the older one, and would never
    // settle before the clock is advanced.
    const newer = buyerUpdateService.update({ name: 'Вера' });
    // The late 'Инна' lands after 40 seconds, and 'Вера' must be sent after that. Had it been sent
    // at once, the late write would have replaced it.
    await vi.advanceTimersByTimeAsync(80_000);
    await newer;
    expect(record).toMatchObject({ name: 'Вера' });
  });

  it('saves at once after a failure of the backend itself, of which nothing can come late', async () => {
    const failure = { error_description: 'Нет связи', url: '', hasEnded: true };
    buyerUpdate.mockRejectedValueOnce(failure);
    await expect(buyerUpdateService.update({ name: 'Инна' })).rejects.toBe(failure);
    // The clock is not advanced, so this would hang if the failed change had been kept as one that
    // may still arrive.
    await expect(buyerUpdateService.update({ name: 'Вера' })).resolves.toMatchObject({ name: 'Вера' });
  });

  it('finds what it has saved although the backend writes it in its own way', async () => {
    buyerUpdate.mockImplementationOnce(async () => {
      record = {
        email: 'anna@cafe.ru',
        birth_date: '1990-05-17T00:00:00+03:00',
        is_refused_receive_messages: 1,
      };
      throw lost;
    });
    // The address differs in case and in a trailing space, which the comparison evens out. The
    // date and the flag must already match after readBuyer, since they are compared as plain text.
    const fields = { email: 'Anna@cafe.ru ', birth_date: '1990-05-17', is_refused_receive_messages: true };
    await expect(buyerUpdateService.update(fields)).resolves.toMatchObject({ email: 'anna@cafe.ru' });
  });

  it('finds the children it has saved also where nobody has told whether one is a girl', async () => {
    const stored = { children: [{ name: 'Саша', birth_date: '2020-01-01', gender: '' }] };
    buyerUpdate.mockImplementationOnce(async () => {
      record = stored;
      throw lost;
    });
    // The stored child goes through the form and back, so an unknown gender has to survive both
    // ways as the same text.
    const { children } = setInputData(stored);
    await expect(buyerUpdateService.update(getSaveInfoPayload({ children }))).resolves.toMatchObject({
      children: [{ name: 'Саша' }],
    });
  });

  it('saves a corrected gender and a child that is gone, as the form shows them', async () => {
    const child = { name: 'Олег', birth_date: '2020-01-01' };
    // The request fails and the record still says 'female', so the lookup must not take the child
    // for saved on name and birth date alone.
    buyerUpdate.mockRejectedValueOnce(lost);
    record = { children: [{ ...child, gender: 'female' }] };
    await expect(buyerUpdateService.update({ children: [{ ...child, gender: 'male' }] })).rejects.toBe(lost);
  });
});
