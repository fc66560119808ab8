import { Injectable } from '@angular/core';

@Injectable({ providedIn: 'root' })
export class MobileOrderService {
  async registerDesk(_tableValue: string, _fromDeepLink = false): Promise<void> {}
}
