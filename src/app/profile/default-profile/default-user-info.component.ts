/*
 * Shows the customer's name with his phone, or his email when he has no phone, next to a single
 * round button. That button serves both ways: it opens his data, or leads back to the overview
 * while a tab is open. The component only reports the tap; `isTurnButton` comes from the parent
 * and changes the button's look, its label and how taps are handled.
 */
import { AsyncPipe } from '@angular/common';
import { Component, input, output } from '@angular/core';
import type { BuyerInfo } from '../../core/api/records/buyer-info';
import { ignoreSecondTap } from '../../core/overlay/second-tap';
import { PhonePipe } from '../../core/phone/phone.pipe';

/** Who is logged in, and the way to his data. */
@Component({
  selector: 'app-default-user-info',
  imports: [AsyncPipe, PhonePipe],
  template: `
    <div>
      <h2>
        @if (data().name; as name) {
          <span data-location="profile" data-text="profile-username">{{ name }}</span>
        }
        @if (data().surname; as surname) {
          {{ ' ' }}<span data-location="profile" data-text="profile-usersurname">{{ surname }}</span>
        }
      </h2>
      <p>{{ data().phone ? (data().phone | phone | async) : data().email }}</p>
    </div>
    <button
      type="button"
      class="add-button"
      data-location="profile"
      data-action="edit-profile"
      data-qa-profile-page="edit-profile"
      [class.pushed]="isTurnButton()"
      [attr.aria-label]="isTurnButton() ? 'Вернуться к профилю' : 'Мои данные'"
      (click)="toggle($event)"
    >
      <span class="app-icon app-icon-{{ icon() }}" aria-hidden="true"></span>
    </button>
  `,
  styles: `
    :host {
      display: flex;
      align-items: flex-start;
      justify-content: space-between;
      gap: var(--space-16);
    }

    div {
      min-width: 0;
    }

    h2 {
      overflow-wrap: anywhere;
      hyphens: auto;
    }

    p {
      min-height: 1lh;
      margin-top: var(--space-4);
      color: var(--color-text-muted);
      font-variant-numeric: tabular-nums;
      overflow-wrap: anywhere;
    }

    .add-button {
      background: var(--color-surface);
      box-shadow: var(--shadow-low);
    }

    .add-button .app-icon {
      font-size: 24px;
    }

    .pushed {
      box-shadow: inset 0 0 0 1.5px var(--color-text);
    }
  `,
})
export class DefaultUserInfoComponent {
  readonly data = input.required<BuyerInfo>();
  /**
   * The ending of the class `app-icon-…`, so it must name an icon that the styles know.
   */
  readonly icon = input.required<string>();
  /** One of the tabs is open below. */
  readonly isTurnButton = input(false);
  /**
   * One event for opening and for going back; the listener has to tell them apart by its own
   * state.
   */
  readonly openMenu = output<void>();

  /**
   * The guard applies only on the way in. With a tab already open the tap goes back at once,
   * without it.
   */
  protected toggle(tap: MouseEvent): void {
    // A second tap would close what the first has opened.
    if (!this.isTurnButton()) ignoreSecondTap(tap);
    // Runs in both cases: the guard's result is not used here, so it does not hold back the tap
    // that is being handled.
    this.openMenu.emit();
  }
}
