import type { Page } from '@playwright/test';
import type { World } from '../../demo-backend/world.ts';
import { expect } from '../fixtures.ts';

/** Opens a page that only customers have, so that the app asks a guest to log in. */
export async function openLogin(page: Page): Promise<void> {
  await page.locator('app-bottom-menu').getByText('Профиль').tap();
  await expect(page.locator('app-login-modal')).toBeVisible();
}

export async function askForCode(page: Page, phone: string): Promise<void> {
  await page.getByRole('textbox', { name: 'Номер телефона' }).pressSequentially(phone);
  await page.getByRole('button', { name: 'Далее' }).tap();
}

export const codeField = (page: Page) => page.getByRole('textbox', { name: 'Введите код' });

/** What the latest message on the customer's phone says. */
export async function readCode({ sent }: World): Promise<string> {
  await expect.poll(() => sent.length).toBeGreaterThan(0);
  return sent[0].code ?? '';
}
