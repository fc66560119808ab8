/*
 * Compares the number of children with the shop's limit; a missing list gives false. The pipe is
 * pure, so a changed list must come as a new array.
 */
import { Pipe, PipeTransform, inject } from '@angular/core';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';

/** Whether a customer with these children may name another one. */
@Pipe({ name: 'canUserAddChild' })
export class CanUserAddChildPipe implements PipeTransform {
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);

  transform(children?: readonly unknown[] | null): boolean {
    return !!children && children.length < this.shopSettingsStateService.$settings().maxClientBuyerChildren;
  }
}
