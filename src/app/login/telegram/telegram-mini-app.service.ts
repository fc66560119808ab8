import { Injectable } from '@angular/core';

@Injectable({ providedIn: 'root' })
export class TelegramMiniAppService {
  initSettings(): void {}

  async auth(): Promise<void> {}
}
