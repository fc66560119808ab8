/*
 * Picks one of three marks, a spinner, a success icon or a failure icon, from two flags that the
 * parent sets. The loading flag is tested first, so the outcome appears only once it is false.
 */
import { Component, input } from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';

/** How far a VK ID sign-in has come. */
@Component({
  selector: 'app-vk-auth-message',
  imports: [IonSpinner],
  template: `
    @if (vkIdLoading()) {
      <ion-spinner name="crescent" aria-label="Подождите" />
    } @else if (vkAuthSuccess()) {
      <span class="app-icon app-icon-complite success" role="img" aria-label="Готово"></span>
    } @else {
      <span class="app-icon app-icon-clear failure" role="img" aria-label="Не удалось"></span>
    }
  `,
  styles: `
    :host {
      margin: auto;
    }

    ion-spinner {
      width: 56px;
      height: 56px;
      color: var(--color-accent-text);
    }

    .app-icon {
      font-size: 96px;
    }

    .success {
      color: var(--color-success);
    }

    .failure {
      color: var(--color-danger);
    }
  `,
})
export class VkAuthMessageComponent {
  readonly vkIdLoading = input(true);
  /**
   * Must be true by the time vkIdLoading turns false, or the failure icon is rendered.
   */
  readonly vkAuthSuccess = input(false);
}
