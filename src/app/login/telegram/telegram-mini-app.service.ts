import { Injectable } from '@angular/core';

@Injectable({ providedIn: 'root' })
export class TelegramMiniAppService {
  readonly isMiniApp: boolean = false;

  initSettings(): void {}

  async auth(): Promise<void> {}

  close(): void {}
}
