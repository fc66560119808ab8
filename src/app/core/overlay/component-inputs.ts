import { Type, reflectComponentType } from '@angular/core';

/**
 * Turns a record of props into the inputs of the component that is about to open: `orderId` arrives as
 * `$orderId`, which is how sheets name their signal inputs, and a getter arrives as the value it gives now.
 */
export function formatModalPropsForSignalInputs(
  component: Type<unknown>,
  props: object = {},
): Record<string, unknown> {
  const declared = new Set(reflectComponentType(component)?.inputs.map(({ templateName }) => templateName));
  return Object.fromEntries(
    Object.entries(props).map(([name, value]: [string, unknown]) => {
      const inputName = name.startsWith('$') || declared.has(name) ? name : `$${name}`;
      return [inputName, typeof value === 'function' ? (value as () => unknown)() : value];
    }),
  );
}
