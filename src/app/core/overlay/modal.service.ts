import { Injectable } from '@angular/core';
import { ModalLoader } from '../navigation/modal-registry';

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
  /** Fetches the component, so that a sheet costs nothing before it is opened. */
  readonly component?: ModalLoader;
  readonly cssClass?: SheetSize;
  readonly canDismiss?: CanDismiss;
  readonly showBackdrop?: boolean;
  readonly backdropDismiss?: boolean;
  readonly handle?: boolean;
}

/** Opens bottom sheets, one of each name at a time. Screens reach it through `NavigationService`. */
@Injectable({ providedIn: 'root' })
export class ModalService {
  protected openedModals: string[] = [];
  private isCanDismissValue = true;

  async openModal<Result = unknown>(
    _name: string,
    _options: SheetOptions,
    _props?: SheetProps,
  ): Promise<SheetResult<Result>> {
    return {} as SheetResult<Result>;
  }

  async closeModal(_data?: unknown): Promise<void> {}

  async removeAllModals(): Promise<void> {}

  /** For the scrolling content of a sheet: a swipe closes the sheet only from the top of its content. */
  async setScrollCanDismiss(_event: Event): Promise<void> {}

  async setClickCanDismiss(): Promise<void> {}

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
    return this.openedModals;
  }
}
