/*
 * Opens `TablePopoverComponent` for a named entry and turns its outcome into yes or no.
 */
import { Injectable, inject } from '@angular/core';
import { PopoverControllerService } from '../../core/overlay/popover-controller.service';
import { TablePopoverComponent } from './table-popover.component';
import type { TablePopoverName } from './table-popovers';

@Injectable({ providedIn: 'root' })
export class TablePopoverService {
  private readonly popoverControllerService = inject(PopoverControllerService);

  /** Resolves once the guest has answered, with true for yes and for OK. */
  async show(name: TablePopoverName, detail = ''): Promise<boolean> {
    const { data } = await this.popoverControllerService.createPopover<boolean>(TablePopoverComponent, {
      name,
      detail,
    });
    // Compared strictly, so a popover that ends without an answer counts as no. For `exitSubmit`,
    // this keeps the guest at his table.
    return data === true;
  }
}
