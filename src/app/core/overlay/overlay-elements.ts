import { defineCustomElement as defineAlert } from '@ionic/core/components/ion-alert.js';
import { defineCustomElement as defineLoading } from '@ionic/core/components/ion-loading.js';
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
  for (const define of [defineAlert, defineLoading, defineModal, definePopover, defineToast]) define();
  addIcons({ alertCircle, chatbubbleEllipses, checkmarkCircle, cloudOffline, hourglass, informationCircle });
}
