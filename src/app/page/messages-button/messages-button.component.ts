/*
 * Turns the login state and the unread count into signals, from which the template decides whether
 * there is a button and whether it bears a badge. A tap opens the list of messages.
 */
import { Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { map, merge } from 'rxjs';
import { AuthService } from '../../core/auth/auth.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { UnreadMessagesStateService } from '../../state/unread-messages/unread-messages-state.service';

/** The way to the customer's messages, in the header of most pages. */
@Component({
  selector: 'app-messages-button',
  template: `
    @if ($isLogged()) {
      <button type="button" class="icon-button" [attr.aria-label]="$label()" (click)="openMessages()">
        <span class="app-icon app-icon-email" aria-hidden="true"></span>
        @if ($hasUnread()) {
          <b class="badge">{{ $unread() }}</b>
        }
      </button>
    }
  `,
  styleUrl: './messages-button.component.scss',
})
export class MessagesButtonComponent {
  private readonly authService = inject(AuthService);
  private readonly navigationService = inject(NavigationService);
  private readonly unreadMessagesStateService = inject(UnreadMessagesStateService);

  /**
   * Both sources serve only as a sign to read `isLogged` afresh. Until the first one emits the
   * signal is undefined, and no button is drawn.
   */
  protected readonly $isLogged = toSignal(
    merge(this.authService.ready(), this.authService.loginChanged$).pipe(
      map(() => this.authService.isLogged),
    ),
  );
  protected readonly $unread = toSignal(this.unreadMessagesStateService.showUnreadMessages);
  /**
   * Undefined before the first value, which counts as nothing unread: no badge and the short
   * label.
   */
  protected readonly $hasUnread = toSignal(
    this.unreadMessagesStateService.noUnreadMessages.pipe(map((isNone) => !isNone)),
  );
  /**
   * `aria-label` replaces the button's content for screen readers, so the number has to be in it:
   * 3 unread give "Сообщения, новых: 3".
   */
  protected readonly $label = computed(() =>
    this.$hasUnread() ? `Сообщения, новых: ${this.$unread()}` : 'Сообщения',
  );

  protected openMessages(): void {
    void this.navigationService.openMessagesListModal();
  }
}
