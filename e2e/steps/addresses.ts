import type { Page } from '@playwright/test';
import type { DeliveryAddress } from '../../src/app/core/api/records/sale-point.ts';
import type { World } from '../../demo-backend/world.ts';
import { expect } from '../fixtures.ts';

interface AppNavigation {
  openDeliveryAddressListModal?(props: object): Promise<unknown>;
}
/** Some pages of the app keep services of their own, so there are several records of one name. */
type InjectorPage = Window & { navigationRecords?: { value?: AppNavigation }[] };

/**
 * Opens the customer's addresses for a choice, as the checkout will. No page leads there yet, so this takes the app's
 * navigation from where the injector keeps it.
 */
export async function openAddressList(page: Page): Promise<void> {
  await page.addInitScript(() => {
    const { set } = Map.prototype;
    Map.prototype.set = function (key: { prototype?: AppNavigation } | null, record: object) {
      const isNavigation = !!key?.prototype?.openDeliveryAddressListModal;
      if (isNavigation) ((window as InjectorPage).navigationRecords ??= []).push(record);
      return set.call(this, key, record);
    };
  });
  // A page that opens closes the sheet over it, and some brands begin with two pages.
  await page.reload({ waitUntil: 'networkidle' });
  await page.waitForFunction(() => {
    const records = (window as InjectorPage).navigationRecords ?? [];
    const navigation = records.find(({ value }) => value?.openDeliveryAddressListModal)?.value;
    void navigation?.openDeliveryAddressListModal?.({ selectMode: true });
    return !!navigation;
  });
}

export async function addAddress(page: Page, parts: Record<string, string>): Promise<void> {
  for (const [name, text] of Object.entries(parts)) {
    await page.getByRole('textbox', { name, exact: true }).fill(text);
  }
  await page.getByRole('button', { name: 'Сохранить' }).tap();
}

/** Sends the order to the address that reads so, and gives what the backend holds of it. */
export async function chooseAddress(page: Page, { sessions }: World, line: string): Promise<DeliveryAddress> {
  await page.getByRole('radio', { name: line, exact: true }).tap();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  const [{ buyer, state }] = sessions.values();
  await expect.poll(() => buyer?.addresses.find(({ id }) => id === state.address_id)).toBeDefined();
  return buyer!.addresses.find(({ id }) => id === state.address_id)!;
}
