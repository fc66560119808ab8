import { Injectable, Type } from '@angular/core';

export interface PopoverResult<Result> {
  readonly data?: Result;
  readonly role?: string;
}

/** Small notices over a dimmed page that only their own buttons close. */
@Injectable({ providedIn: 'root' })
export class PopoverControllerService {
  async createPopover<Result = unknown>(
    _component: Type<unknown>,
    _props?: object,
  ): Promise<PopoverResult<Result>> {
    return {};
  }

  async closePopover(_data?: unknown): Promise<void> {}
}
