/*
 * Draws the row of profile sections as toggle buttons and reports which one was tapped. It keeps
 * no state of its own: the parent passes in the open tab and which optional sections exist, and
 * has to change `tab` itself after the event. The visible buttons are derived from a fixed list,
 * so their order stays the same whichever are left out.
 */
import { Component, computed, input, output } from '@angular/core';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { WordsPipe } from '../../core/texts/words.pipe';
import { ProfileTab } from './profile-tab';

/**
 * The order here is the order on the screen. `text` completes a key such as
 * `profile.toggleBox.myDataTitle`, and `icon` completes a class name.
 */
const allTabs = [
  { tab: ProfileTab.INFO, action: 'my-data', icon: 'profile_settings', text: 'myDataTitle' },
  { tab: ProfileTab.ADDRESSES, action: 'addresses', icon: 'addresses', text: 'myAddressesTitle' },
  { tab: ProfileTab.CARDS, action: 'cards', icon: 'card', text: 'myCardsTitle' },
  { tab: ProfileTab.HISTORY, action: 'order-history', icon: 'history', text: 'orderHistoryTitle' },
];

/** Which of his things the customer looks at. */
@Component({
  selector: 'app-default-toggle-box',
  imports: [VarTextPipe, WordsPipe],
  template: `
    <div
      class="segments"
      role="group"
      aria-label="Разделы профиля"
      [class.toggle-box-flex-around]="!canShowAddresses() || !canShowCards()"
    >
      @for (option of $tabs(); track option.tab) {
        <button
          type="button"
          data-location="profile"
          [attr.data-action]="option.action"
          [attr.aria-pressed]="option.tab === tab()"
          (click)="openTabEvent.emit(option.tab)"
        >
          @if (hasIcons()) {
            <span class="app-icon app-icon-{{ option.icon }}" aria-hidden="true"></span>
          }
          <span [innerHTML]="'profile.toggleBox.' + option.text | var_text | words"></span>
        </button>
      }
    </div>
  `,
  styles: `
    :host {
      display: block;
      container-type: inline-size;
      animation: appear var(--motion) var(--easing);
    }

    .segments > button {
      display: grid;
      justify-items: center;
      align-content: center;
      gap: var(--space-4);
      min-width: min-content;
      padding: var(--space-8) var(--space-4);
      font-size: var(--text-s);
    }

    // All in one row while their words have room.
    @container (width >= 18rem) {
      .segments > button {
        flex-basis: 20%;
      }
    }

    .segments > button > .app-icon {
      font-size: 24px;
    }

    @keyframes appear {
      from {
        opacity: 0;
        transform: translateY(-12px);
      }
    }
  `,
})
export class DefaultToggleBoxComponent {
  /**
   * With null no button is marked as pressed.
   */
  readonly tab = input<ProfileTab | null>(null);
  readonly hasIcons = input(true);
  readonly canShowAddresses = input(false);
  readonly canShowCards = input(false);
  /**
   * Also emitted for the tab that is already open; the parent decides what that means.
   */
  readonly openTabEvent = output<ProfileTab>();

  protected readonly $tabs = computed(() => {
    // Keyed by the values of `ProfileTab`: a new tab needs an entry here as well as one in
    // `allTabs`.
    const isShown = {
      addresses: this.canShowAddresses(),
      cards: this.canShowCards(),
      info: true,
      history: true,
    };
    // With cards allowed but no addresses, this leaves info, cards and history.
    return allTabs.filter(({ tab }) => isShown[tab]);
  });
}
