import type { Locator, Page } from '@playwright/test';
import type { World } from '../../demo-backend/world.ts';
import { organizations } from '../../demo-backend/organizations/index.ts';
import { type App, expect } from '../fixtures.ts';

const [withPicker, otherRegion] = organizations.filter(({ app }) => app === 'ribellon');

/** Its menu begins with the question where the customer picks up. */
export const takeAwayOnly = withPicker;

export async function openPicker(app: App, world: World, page: Page): Promise<Locator> {
  // Else the app would ask for the region first.
  world.organizations.delete(otherRegion.id);
  await app.openAs('79001112233');
  await page.locator('app-bottom-menu').getByText('Меню').tap();
  const picker = page.locator('ion-modal').filter({ hasText: 'Адрес самовывоза' });
  await expect(picker.getByRole('radio').first()).toBeVisible();
  return picker;
}
