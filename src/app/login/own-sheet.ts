import { DestroyRef, ElementRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { AuthService } from '../core/auth/auth.service';

export interface OwnSheet {
  /** Neither a swipe, a tap beside the sheet nor the back button closes it any more. */
  lock(): void;
  /** Resolves once the sheet has gone, so that the next step meets the one below it. */
  close(data?: unknown): Promise<void>;
}

/** The sheet that a screen of the login stands in. By the time an answer arrives, another one may be on top. */
export function ownSheet(): OwnSheet {
  const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const authService = inject(AuthService);
  const find = () => host.closest('ion-modal');
  const isOfLogin = !authService.isLogged;

  // Once the customer is in, all sheets of the login close, the top one first. He sees only that one go.
  authService.loginChanged$.pipe(takeUntilDestroyed(inject(DestroyRef))).subscribe(() => {
    const sheet = find();
    const wrapper = sheet?.shadowRoot?.querySelector<HTMLElement>('.modal-wrapper');
    const isCovered = sheet !== [...document.querySelectorAll('ion-modal:not(.overlay-hidden)')].at(-1);
    if (wrapper && isCovered && isOfLogin && authService.isLogged) wrapper.style.visibility = 'hidden';
  });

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
