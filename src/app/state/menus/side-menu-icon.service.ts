import { Injectable } from '@angular/core';
import { iconClasses } from './icon-classes';
import { MenuItem } from './menu-item';

@Injectable({ providedIn: 'root' })
export class SideMenuIconService {
  readonly mapToClass = iconClasses;

  /** Gives copies: the items belong to an answer that may be used again. */
  setSrcForItems(items: readonly MenuItem[]): MenuItem[] {
    return items.map((item) => ({ ...item, class: this.mapToClass.get(item.icon ?? '') }));
  }
}
