import { ElementRef, inject } from '@angular/core';

export interface OwnSheet {
  /** Neither a swipe nor a tap beside the sheet closes it any more. */
  lock(): void;
  /** Resolves once the sheet has gone, so that the next step meets the one below it. */
  close(data?: unknown): Promise<void>;
}

/** The sheet that a component stands in. By the time an answer arrives, another one may be on top. */
export function ownSheet(): OwnSheet {
  const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const find = () => host.closest('ion-modal');
  return {
    lock() {
      const sheet = find();
      if (sheet) sheet.canDismiss = false;
    },
    async close(data) {
      const sheet = find();
      if (!sheet) return;
      sheet.canDismiss = true;
      await sheet.dismiss(data);
    },
  };
}
