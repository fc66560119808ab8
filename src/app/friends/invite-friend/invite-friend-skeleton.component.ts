import { Component } from '@angular/core';
import { SkeletonAutoThemeDirective } from '../../core/style/skeleton-auto-theme.directive';

/** In place of the note and the code below it. */
@Component({
  selector: 'app-invite-friend-skeleton',
  imports: [SkeletonAutoThemeDirective],
  template: `
    <div appSkeletonAutoTheme aria-label="Загрузка">
      <span class="skeleton"></span>
      <span class="skeleton short"></span>
      <span class="skeleton"></span>
      <span class="skeleton short"></span>
      <span class="skeleton code"></span>
    </div>
  `,
  styles: `
    :host {
      display: grid;
      min-height: 100%;
    }

    div {
      display: grid;
      place-content: center stretch;
      justify-items: center;
      gap: var(--space-8);
      padding: var(--space-32) var(--space-24);
    }

    .skeleton {
      width: 100%;
    }

    .short {
      width: 60%;
    }

    .code {
      width: 80%;
      height: 4em;
      margin-top: var(--space-16);
    }
  `,
})
export class InviteFriendSkeletonComponent {}
