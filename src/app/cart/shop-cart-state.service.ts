import { Injectable } from '@angular/core';

@Injectable({ providedIn: 'root' })
export class ShopCartStateService {
  async init(): Promise<void> {}

  /** Empties the cart; the order parameters go too unless they are to be kept. */
  async clear(_keepOrderParams = false): Promise<void> {}
}
