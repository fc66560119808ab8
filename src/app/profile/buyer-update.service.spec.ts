import { TestBed } from '@angular/core/testing';
import { ApiService } from '../core/api/api.service';
import type { BuyerInfo } from '../core/api/records/buyer-info';
import { BuyerUpdateService } from './buyer-update.service';

describe('BuyerUpdateService', () => {
  const lost = new Error('no answer');
  const buyerUpdate = vi.fn<(fields: BuyerInfo) => Promise<BuyerInfo>>();
  let record: BuyerInfo;
  let buyerUpdateService: BuyerUpdateService;

  beforeEach(() => {
    vi.useFakeTimers();
    record = { name: 'Анна', children: [] };
    buyerUpdate.mockReset().mockImplementation(async (fields) => (record = { ...record, ...fields }));
    const api = { buyerInfo: async () => record, buyerUpdate };
    TestBed.configureTestingModule({ providers: [{ provide: ApiService, useValue: api }] });
    buyerUpdateService = TestBed.inject(BuyerUpdateService);
  });
  afterEach(() => vi.useRealTimers());

  /** The phone hears nothing, and the backend takes its time. */
  const doLate = (seconds: number) =>
    buyerUpdate.mockImplementationOnce((fields) => {
      setTimeout(() => (record = { ...record, ...fields }), seconds * 1000);
      return Promise.reject(lost);
    });

  it('takes a change for saved when only its answer was lost, and for failed when the record lacks it', async () => {
    buyerUpdate.mockImplementationOnce(async (fields) => {
      record = { ...record, ...fields };
      throw lost;
    });
    await expect(buyerUpdateService.update({ fields: { name: 'Инна' } })).resolves.toMatchObject({
      name: 'Инна',
    });
    buyerUpdate.mockRejectedValueOnce(lost);
    await expect(buyerUpdateService.update({ fields: { name: 'Вера' } })).rejects.toBe(lost);
  });

  it('lets no change that comes late replace a newer one', async () => {
    doLate(40);
    await expect(buyerUpdateService.update({ fields: { name: 'Инна' } })).rejects.toBe(lost);
    const newer = buyerUpdateService.update({ fields: { name: 'Вера' } });
    await vi.advanceTimersByTimeAsync(80_000);
    await newer;
    expect(record.name).toBe('Вера');
  });

  it('makes a list out of the latest one, each change after the one before', async () => {
    const add = (name: string) =>
      buyerUpdateService.update({ fields: {}, children: (latest) => [...latest, { name, birth_date: '' }] });
    record = { children: [{ name: 'Пётр', birth_date: '' }] };
    await Promise.all([add('Олег'), add('Вера')]);
    expect(record.children?.map(({ name }) => name)).toEqual(['Пётр', 'Олег', 'Вера']);
  });
});
