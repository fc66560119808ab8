import { Type, inject } from '@angular/core';
import { AnimationController } from '@ionic/angular/animation-controller';
import { Subject, firstValueFrom } from 'rxjs';
import { ModalController } from './toolkit-overlays';
import { formatModalPropsForSignalInputs } from './component-inputs';

/** A sheet's inputs by name, with or without the leading "$" of its signal inputs. */
export type SheetProps = object;

/**
 * What a closed sheet hands back: its data, or nothing when the customer just closed it. A sheet that is
 * open already answers a second opening with an empty record, which is truthy: ask for `=== true`.
 */
export type SheetResult<Result> = Result extends object
  ? Partial<Result> | undefined
  : Result | Record<string, never> | undefined;

/** Decides at each attempt whether the sheet may close; the role of a swipe is "gesture". */
export type CanDismiss = boolean | ((data?: unknown, role?: string) => Promise<boolean>);

export type SheetSize = 'large-height' | 'medium-height' | 'auto-height';

export interface SheetOptions {
  /** Fetches the component, so that a sheet costs nothing before it is opened; gives nothing when it failed. */
  readonly component?: () => Promise<Type<unknown> | undefined>;
  readonly cssClass?: SheetSize;
  readonly canDismiss?: CanDismiss;
  readonly showBackdrop?: boolean;
  readonly backdropDismiss?: boolean;
  readonly handle?: boolean;
}

/** The role of a sheet that makes way for what the customer has chosen over it. */
const LED_AWAY = 'led-away';

interface OpenedModal {
  readonly name: string;
  /** Missing while the sheet's code is still on its way. */
  element?: HTMLIonModalElement;
}

/** Opens bottom sheets, one of each name at a time. There is one manager of sheets: `NavigationService`. */
export abstract class ModalService {
  private readonly modalController = inject(ModalController);
  private readonly animationController = inject(AnimationController);
  /** In opening order. A sheet stands here from the tap that opens it until it has gone. */
  private openedModals: OpenedModal[] = [];
  private readonly modalClosed$ = new Subject<void>();
  private isCanDismissValue = true;

  async openModal<Result = unknown>(
    name: string,
    { component: fetchComponent, ...options }: SheetOptions,
    props?: SheetProps,
  ): Promise<SheetResult<Result>> {
    if (!fetchComponent || this.getOpenModals().includes(name)) return {} as SheetResult<Result>;
    const opened: OpenedModal = { name };
    this.openedModals.push(opened);
    try {
      const component = await fetchComponent();
      const data = component && (await this.showSheet(opened, component, options, props));
      return data as SheetResult<Result>;
    } finally {
      this.openedModals = this.openedModals.filter((other) => other !== opened);
      this.modalClosed$.next();
    }
  }

  /** For what can wait until the customer has done what he opened his sheets for. */
  async allClosed(): Promise<void> {
    for (;;) {
      // One sheet may lead to the next, such as the login to the till code.
      await new Promise((resolve) => setTimeout(resolve));
      if (!this.getIsOpenStatus()) return;
      await firstValueFrom(this.modalClosed$);
    }
  }

  /** Closes the top sheet, as far as it lets itself be closed. */
  async closeModal(data?: unknown): Promise<void> {
    const top = await this.modalController.getTop();
    await top?.dismiss(data);
  }

  /** For whatever leads away from all sheets. One that refuses to close, as a payment does, stays. */
  async closeAllModals(): Promise<void> {
    await Promise.all(this.openedModals.map(async ({ element }) => element?.dismiss(undefined, LED_AWAY)));
  }

  /** Clears the screen at once for a page that opens; nothing can hold its sheet open here. */
  async removeAllModals(): Promise<void> {
    const opened = this.openedModals.reverse();
    this.openedModals = [];
    for (const { element } of opened) if (element) await removeAtOnce(element);
    // Date wheels and the like, which screens open without a name.
    for (let top = await this.modalController.getTop(); top; top = await this.modalController.getTop()) {
      await removeAtOnce(top);
    }
  }

  /** Lets the top sheet close, or not, by the stored value, whatever rule it had before. */
  setClickCanDismiss(): void {
    const top = this.openedModals.at(-1)?.element;
    if (top) top.canDismiss = this.isCanDismissValue;
  }

  setIsCanDismissValue(isCanDismiss: boolean): void {
    this.isCanDismissValue = isCanDismiss;
  }

  getIsCanDismissValue(): boolean {
    return this.isCanDismissValue;
  }

  getIsOpenStatus(): boolean {
    return this.openedModals.length > 0;
  }

  getOpenModals(): readonly string[] {
    return this.openedModals.map(({ name }) => name);
  }

  /** For a sheet that waits before it closes: the customer may have closed it, or opened another one over it. */
  isOnTop(name: string): boolean {
    return this.openedModals.at(-1)?.name === name;
  }

  private async showSheet(
    opened: OpenedModal,
    component: Type<unknown>,
    { canDismiss = true, showBackdrop = true, backdropDismiss = true, handle = true, cssClass }: SheetOptions,
    props?: SheetProps,
  ): Promise<unknown> {
    const element = await this.modalController.create({
      component,
      componentProps: formatModalPropsForSignalInputs(component, props),
      cssClass,
      canDismiss,
      showBackdrop,
      backdropDismiss,
      handle,
      // There is only one height to go to, so the handle is nothing to press.
      handleBehavior: 'none',
      breakpoints: [0, 1],
      initialBreakpoint: 1,
      backdropBreakpoint: 0,
      leaveAnimation: this.leaveAnimation,
    });
    // All sheets may have been removed while this one was on its way.
    if (!this.openedModals.includes(opened)) {
      element.remove();
      return undefined;
    }
    opened.element = element;
    element.addEventListener('touchstart', leaveTouchToContent, { capture: true, passive: true });
    // A second tap that meets the sheet on its way out does nothing: its frame still catches it.
    void element.onWillDismiss().then(() => element.firstElementChild?.toggleAttribute('inert', true));
    const dismissal = element.onDidDismiss();
    try {
      await element.present();
    } catch (error) {
      // A component that fails to start would leave an empty sheet over the page.
      element.remove();
      throw error;
    }
    return (await dismissal).data;
  }

  private readonly leaveAnimation = (sheet: HTMLElement) => {
    const parts = sheet.shadowRoot ?? sheet;
    const backdrop = this.animationController
      .create()
      .addElement(parts.querySelector('ion-backdrop') ?? [])
      .fromTo('opacity', '0.32', '0');
    const wrapper = this.animationController
      .create()
      .addElement(parts.querySelector('.modal-wrapper') ?? [])
      .keyframes([
        { offset: 0, opacity: '1', transform: 'translateY(0)' },
        { offset: 1, opacity: '0', transform: 'translateY(100%)' },
      ]);
    return this.animationController
      .create()
      .duration(300)
      .easing('ease-out')
      .addAnimation([backdrop, wrapper]);
  };
}

async function removeAtOnce(sheet: HTMLIonModalElement): Promise<void> {
  sheet.animated = false;
  // This role skips the sheet's own rule about closing.
  const isDismissed = await sheet.dismiss(undefined, 'handler');
  // A sheet that a swipe is closing at this moment refuses.
  if (!isDismissed) sheet.remove();
}

/** Has to run before the sheet sees the touch: it would take scrolling in its content for a pull and move along. */
function leaveTouchToContent({ target, currentTarget }: Event): void {
  (target as Element).closest('.sheet-content')?.classList.add('ion-content-scroll-host');
  for (let part = target as Element | null; part && part !== currentTarget; part = part.parentElement) {
    // A map follows the finger in all directions.
    if (getComputedStyle(part).touchAction !== 'none') continue;
    part.addEventListener('touchstart', (event) => event.stopPropagation(), { once: true, passive: true });
    return;
  }
}
