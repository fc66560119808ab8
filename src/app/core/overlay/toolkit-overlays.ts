import { EnvironmentInjector, Injectable, Injector, inject } from '@angular/core';
import { AngularDelegate, OverlayBaseController } from '@ionic/angular/common';
import {
  type AlertOptions,
  type ModalOptions,
  type PopoverOptions,
  type ToastOptions,
  alertController,
  modalController,
  popoverController,
  toastController,
} from '@ionic/core/components';
import { untilDone } from '../api/until-done';
import { cleanWords } from '../texts/clean-words';

// The toolkit's own controllers bring all that draws an overlay into the first download, where nobody sees one
// yet: a sixth of it. These fetch it when it is needed, or when the first screen stands.

let fetched: Promise<void> | undefined;

/** Resolves once overlays can be drawn, which may be after the network has come back. */
export function fetchOverlays(): Promise<void> {
  return (fetched ??= untilDone(async () => (await import('./overlay-elements')).defineOverlayElements()));
}

class OverlayController<Options, Overlay> extends OverlayBaseController<Options, Overlay> {
  override create(options?: Options): Promise<Overlay> {
    // The toolkit itself waits until the element is known.
    void fetchOverlays();
    return super.create(options);
  }
}

/** Most of its messages come from the backend. The toolkit would make elements of its own out of them. */
class NoticeController<Options extends { message?: unknown }, Overlay> extends OverlayController<
  Options,
  Overlay
> {
  override create(options: Options): Promise<Overlay> {
    const { message } = options;
    return super.create(typeof message === 'string' ? { ...options, message: cleanWords(message) } : options);
  }
}

@Injectable({ providedIn: 'root' })
export class AlertController extends NoticeController<AlertOptions, HTMLIonAlertElement> {
  constructor() {
    super(alertController);
  }
}

@Injectable({ providedIn: 'root' })
export class ToastController extends NoticeController<ToastOptions, HTMLIonToastElement> {
  constructor() {
    super(toastController);
  }
}

@Injectable({ providedIn: 'root' })
export class ModalController extends OverlayController<ModalOptions, HTMLIonModalElement> {
  private readonly delegate = inject(AngularDelegate);
  private readonly environmentInjector = inject(EnvironmentInjector);
  private readonly injector = inject(Injector);

  constructor() {
    super(modalController);
  }

  override create(options: ModalOptions): Promise<HTMLIonModalElement> {
    const delegate = this.delegate.create(this.environmentInjector, this.injector, 'modal');
    return super.create({ ...options, delegate });
  }
}

@Injectable({ providedIn: 'root' })
export class PopoverController extends OverlayController<PopoverOptions, HTMLIonPopoverElement> {
  private readonly delegate = inject(AngularDelegate);
  private readonly environmentInjector = inject(EnvironmentInjector);
  private readonly injector = inject(Injector);

  constructor() {
    super(popoverController);
  }

  override create(options: PopoverOptions): Promise<HTMLIonPopoverElement> {
    const delegate = this.delegate.create(this.environmentInjector, this.injector, 'popover');
    return super.create({ ...options, delegate });
  }
}
