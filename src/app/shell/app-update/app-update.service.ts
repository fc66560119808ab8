import { Injectable } from '@angular/core';

@Injectable({ providedIn: 'root' })
export class AppUpdateService {
  async inAppUpdate(): Promise<void> {}
}
