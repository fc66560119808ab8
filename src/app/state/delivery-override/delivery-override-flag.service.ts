import { Injectable, inject } from '@angular/core';
import { OrgService } from '../../core/org/org.service';

/**
 * Whether the showcase decides the order type instead of the customer. Stands apart from the service
 * that applies the rule, so that what this service needs may ask too.
 */
@Injectable({ providedIn: 'root' })
export class DeliveryOverrideFlagService {
  private readonly orgService = inject(OrgService);

  get isNeedOverride(): boolean {
    return this.orgService.isKaltrimo;
  }
}
