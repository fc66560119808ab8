import { InjectionToken, Type } from '@angular/core';

/** Fetches the component of a sheet. Sheets are opened by name, so no screen imports another one's. */
export type ModalLoader = () => Promise<Type<unknown>>;

export type ModalRegistry = Readonly<Partial<Record<string, ModalLoader>>>;

export const MODAL_REGISTRY = new InjectionToken<ModalRegistry>('Modal registry');

/** Sheets that are fetched together, each by its name there. */
export function sheetsOf<Name extends string>(
  fetchScreens: () => Promise<Readonly<Record<Name, Type<unknown>>>>,
  names: readonly Name[],
): ModalRegistry {
  return Object.fromEntries(
    names.map((name): [string, ModalLoader] => [name, async () => (await fetchScreens())[name]]),
  );
}
