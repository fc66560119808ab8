import { Injectable, inject } from '@angular/core';
import { ApiService } from '../core/api/api.service';
import { sendOrFind } from '../core/api/lost-answer';
import type { ApiResponseEnvelope } from '../core/api/records/api-response-envelope';
import { readBuyer } from '../core/api/records/buyer-info';

/**
 * Sends a code that makes somebody a customer of this device. It works once: after a lost answer, or a "no" to a second
 * try, only the backend's own record tells whether he is one by now.
 */
@Injectable({ providedIn: 'root' })
export class OneTimeCodeService {
  private readonly apiService = inject(ApiService);

  /** Gives the answer, or in its place the customer's record. He is known by where the code went, if anywhere. */
  use(
    send: () => Promise<ApiResponseEnvelope>,
    { phone, email }: { phone?: string; email?: string } = {},
  ): Promise<unknown> {
    const find = async () => {
      const buyer = readBuyer(await this.apiService.currentBuyer());
      if (phone) return buyer.phone === phone && buyer;
      if (email) return buyer.email?.toLowerCase() === email.trim().toLowerCase() && buyer;
      return !!buyer.id && buyer;
    };
    return sendOrFind(send, find, { worksOnce: true });
  }
}
