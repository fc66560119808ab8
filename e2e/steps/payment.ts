import type { FrameLocator, Page } from '@playwright/test';
import { expect } from '../fixtures.ts';

export const bankPage = (page: Page): FrameLocator => page.frameLocator('app-bank-frame iframe');

/** On the bank's page, which then closes itself. */
export async function saveCard(page: Page): Promise<void> {
  await bankPage(page).getByRole('button', { name: 'Привязать карту' }).tap();
  await expect(page.locator('app-bank-frame')).toBeHidden();
}
