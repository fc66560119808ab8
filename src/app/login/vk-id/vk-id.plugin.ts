import { Injectable, inject } from '@angular/core';
import { ShellService } from '../../core/platform/shell.service';

export interface VkIdAuthOptions {
  clientId: string;
  clientSecret: string;
  state: string;
  codeChallenge: string;
  scope: string[];
}

/** What the phone's own VK ID sign-in ends with. */
export interface VkIdAuthResult {
  success: boolean;
  /** "Canceled by user" when the customer changed his mind. */
  error?: string;
  data?: { code: string; state: string; deviceId: string; redirectURI: string | null };
}

/** The VK ID sign-in of the phone. */
@Injectable({
  providedIn: 'root',
  useFactory: () => inject(ShellService).plugin('VkID', () => new VkIDWeb()),
})
export abstract class VkIdPlugin {
  abstract auth(options: VkIdAuthOptions): Promise<VkIdAuthResult>;
}

/** On the web the customer leaves for the service's own page instead, so nobody asks here. */
export class VkIDWeb implements VkIdPlugin {
  async auth(_options: VkIdAuthOptions): Promise<VkIdAuthResult> {
    return { success: true, data: { code: '', state: '', deviceId: '', redirectURI: null } };
  }
}
