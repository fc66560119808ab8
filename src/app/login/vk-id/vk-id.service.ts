import { Injectable } from '@angular/core';

export interface VkIdAuthPayload {
  code: string;
  state: string;
  device_id: string;
  type: string;
  redirectURI?: string;
}

@Injectable({ providedIn: 'root' })
export class VkIdService {
  isCallbackLink(_link: string): boolean {
    return false;
  }

  /** Moves a sign-in result from the page's query behind its route. */
  checkSearchParams(): void {}

  getPayload(): VkIdAuthPayload | null {
    return null;
  }

  sendAuthSuccessEvent(_payload: VkIdAuthPayload): void {}

  setQueryParams(_params: Record<string, string>): void {}

  setAfterAuthAction(_action: () => void): void {}

  getAfterAuthAction(): (() => void) | null {
    return null;
  }
}
