import { InjectionToken, Type } from '@angular/core';

/** Fetches the component of a sheet. Sheets are opened by name, so no screen imports another one's. */
export type ModalLoader = () => Promise<Type<unknown>>;

export type ModalRegistry = Readonly<Record<string, ModalLoader>>;

export const MODAL_REGISTRY = new InjectionToken<ModalRegistry>('Modal registry');
