import { DestroyRef, Injectable } from '@angular/core';

@Injectable({ providedIn: 'root' })
export class OrderCodeStateService {
  async getNewOfflineOrderCode(_destroyRef: DestroyRef): Promise<void> {}
}
