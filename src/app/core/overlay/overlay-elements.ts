import { defineCustomElement as defineAlert } from '@ionic/core/components/ion-alert.js';
import { defineCustomElement as defineModal } from '@ionic/core/components/ion-modal.js';
import { defineCustomElement as definePopover } from '@ionic/core/components/ion-popover.js';
import { defineCustomElement as defineToast } from '@ionic/core/components/ion-toast.js';
import { addIcons } from 'ionicons/components';
import {
  alertCircle,
  chatbubbleEllipses,
  checkmarkCircle,
  cloudOffline,
  hourglass,
  informationCircle,
} from 'ionicons/icons';

export function defineOverlayElements(): void {
  for (const define of [defineAlert, defineModal, definePopover, defineToast]) define();
  addIcons({ alertCircle, chatbubbleEllipses, checkmarkCircle, cloudOffline, hourglass, informationCircle });
  for (const kind of ['Alert', 'Modal', 'Popover']) {
    document.addEventListener(`ion${kind}DidDismiss`, uncoverPage);
  }
}

/**
 * The last overlay to leave gives the page back to screen readers. Of two that leave at once the toolkit takes
 * neither for the last one.
 */
function uncoverPage(): void {
  const overlays = document.querySelectorAll<HTMLElement & { presented?: boolean }>(
    'ion-alert, ion-modal, ion-popover',
  );
  if ([...overlays].some(({ presented }) => presented)) return;
  document.querySelector('ion-router-outlet')?.removeAttribute('aria-hidden');
  document.body.classList.remove('backdrop-no-scroll');
}
