import { Injectable } from '@angular/core';

@Injectable({ providedIn: 'root' })
export class RegisteredDeskLogoutService {
  startWatching(): void {}
}
