/*
 * Registers the toolkit's overlay elements with their icons, and from then on keeps only the
 * topmost alert, sheet or popover within reach. These announce their coming and going by events on
 * the document, and each such event works out the state of all open ones afresh, so nothing has to
 * be remembered in between.
 */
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
import { openOverlays } from './open-overlays';

export function defineOverlayElements(): void {
  for (const define of [defineAlert, defineModal, definePopover, defineToast]) define();
  addIcons({ alertCircle, chatbubbleEllipses, checkmarkCircle, cloudOffline, hourglass, informationCircle });
  // Toasts are left out here as in `openOverlays`: one that comes or goes does not change which
  // overlay is on top.
  for (const kind of ['Alert', 'Modal', 'Popover']) {
    document.addEventListener(`ion${kind}WillPresent`, giveVoiceToTop);
    document.addEventListener(`ion${kind}DidPresent`, giveVoiceToTop);
    document.addEventListener(`ion${kind}WillDismiss`, giveVoiceToTop);
  }
}

/**
 * What lies beneath another sheet is neither read nor reached. The toolkit sees to that for the page alone, and leaves
 * it silent when two overlays close at once.
 */
function giveVoiceToTop(): void {
  const overlays = openOverlays();
  // With A, B and C open, A and B become inert. Once C no longer counts as presented, the next run
  // frees B.
  for (const overlay of overlays) overlay.inert = overlay !== overlays.at(-1);
  if (overlays.length) return;
  document.querySelector('ion-router-outlet')?.removeAttribute('aria-hidden');
  document.body.classList.remove('backdrop-no-scroll');
}
