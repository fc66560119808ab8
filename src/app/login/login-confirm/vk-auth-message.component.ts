import { Component, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { addIcons } from 'ionicons/components';
import { checkmarkCircleOutline, closeCircleOutline } from 'ionicons/icons';

/** How far a VK ID sign-in has come. */
@Component({
  selector: 'app-vk-auth-message',
  imports: [IonIcon, IonSpinner],
  template: `
    @if (vkIdLoading()) {
      <ion-spinner name="crescent" aria-label="Подождите" />
    } @else if (vkAuthSuccess()) {
      <ion-icon name="checkmark-circle-outline" class="success" aria-label="Готово" />
    } @else {
      <ion-icon name="close-circle-outline" class="failure" aria-label="Не удалось" />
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

    ion-icon {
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
  readonly vkAuthSuccess = input(false);

  constructor() {
    addIcons({ checkmarkCircleOutline, closeCircleOutline });
  }
}
