import { Injectable } from '@angular/core';
import { Subject } from 'rxjs';
import type { VkIdStateResponse } from '../login-settings';

export interface VkIdAuthPayload {
  code: string;
  state: string;
  device_id: string;
  type: string;
  redirectURI?: string;
}

/** What the phone's own VK ID sign-in ends with. */
export interface VkIdAuthResult {
  success: boolean;
  /** "Canceled by user" when the customer changed his mind. */
  error?: string;
  data?: { code: string; state: string; deviceId: string; redirectURI: string | null };
}

@Injectable({ providedIn: 'root' })
export class VkIdService {
  private readonly authSuccessEvent = new Subject<VkIdAuthPayload>();
  readonly authSuccessEvent$ = this.authSuccessEvent.asObservable();

  /** Lets the service's own script draw its button, on the web. */
  async initSdk(_vkIdState: VkIdStateResponse, _container: HTMLElement): Promise<void> {}

  /** Signs in on phones. Nothing, where that is not possible. */
  async auth(_vkIdState: VkIdStateResponse): Promise<VkIdAuthResult | null> {
    return null;
  }

  async showError(): Promise<void> {}

  isCallbackLink(_link: string): boolean {
    return false;
  }

  /** Moves a sign-in result from the page's query behind its route. */
  checkSearchParams(): void {}

  getPayload(): VkIdAuthPayload | null {
    return null;
  }

  sendAuthSuccessEvent(payload: VkIdAuthPayload): void {
    this.authSuccessEvent.next(payload);
  }

  setQueryParams(_params: Record<string, string>): void {}

  setAfterAuthAction(_action: () => void): void {}

  getAfterAuthAction(): (() => void) | null {
    return null;
  }
}
