import type { ApiService } from '../core/api/api.service';
import { type PurchaseRecord, readPurchaseList } from './history-records';

/** Everything that the customer has bought, also where the backend gives less at a time than was asked for. */
export async function loadAllPurchases(apiService: ApiService): Promise<PurchaseRecord[]> {
  const purchases = new Map<string, PurchaseRecord>();
  for (;;) {
    const offset = purchases.size;
    const body = { limit: 100_000, ...(offset && { offset }) };
    const { list, limit } = readPurchaseList(await apiService.purchaseList(body));
    for (const purchase of list) purchases.set(purchase.id, purchase);
    // The end: a short page, no limit, or a page that only repeats the last one.
    if (!limit || list.length < limit || purchases.size === offset) return [...purchases.values()];
  }
}
