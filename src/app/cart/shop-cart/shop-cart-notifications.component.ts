/*
 * Shows the messages of a calculated cart as paragraphs, either the errors or the warnings, as the
 * parent picks. Page and toasts draw on the same list of errors, from which those of the promo
 * code are already taken out. The page also drops the one about unavailable dishes, while the
 * toast still tells it. Warnings appear on the page only.
 */
import { Component, computed, effect, inject, input } from '@angular/core';
import type { CalcCartResponse } from '../../core/api/records/cart';
import { ToastColor, ToastControllerService } from '../../core/overlay/toast-controller.service';
import { WordsPipe } from '../../core/texts/words.pipe';
import { isSaidAtPromocode } from '../promocode-errors';

export const ShopCartNotifications = { ERROR: 'error', WARNING: 'warning' } as const;
export type ShopCartNotifications = (typeof ShopCartNotifications)[keyof typeof ShopCartNotifications];

/** What the backend says about the order as a whole. */
@Component({
  selector: 'app-shop-cart-notifications',
  imports: [WordsPipe],
  template: `
    @for (message of $lines(); track message) {
      <p class="notification-message notification-message__{{ notificationType() }}">
        <span [innerHTML]="message | words"></span>
      </p>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-8);
    }

    // Messages that only show as toasts take no room.
    :host:not(:has(p)) {
      display: none;
    }
  `,
})
export class ShopCartNotificationsComponent {
  readonly calcedCart = input.required<CalcCartResponse>();
  readonly notificationType = input<ShopCartNotifications>(ShopCartNotifications.ERROR);

  private readonly $errors = computed(() =>
    (this.calcedCart().errorMessages ?? []).filter((message) => !isSaidAtPromocode(message)),
  );
  protected readonly $lines = computed(() =>
    this.notificationType() === ShopCartNotifications.WARNING
      ? (this.calcedCart().warningMessages ?? [])
      : // The dishes themselves stand right below.
        this.$errors().filter((message) => !message.toLowerCase().includes('недоступные товары для заказа')),
  );

  constructor() {
    const toastControllerService = inject(ToastControllerService);
    // A plain variable, not a signal: writing it inside the effect cannot set the effect off
    // again.
    let told: readonly string[] = [];
    effect(() => {
      if (this.notificationType() !== ShopCartNotifications.ERROR) return;
      // Each tap brings a new price, mostly with the same messages: only new ones are shown.
      const news = this.$errors().filter((message) => !told.includes(message));
      // Replaced, not added to, so a message that went away and comes back is told again: with A
      // and B, then B, then A and B, the customer is told A twice and B once.
      told = this.$errors();
      if (news.length) void toastControllerService.showToast(news.join('\n'), ToastColor.DANGER, 3000);
    });
  }
}
