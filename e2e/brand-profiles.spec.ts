/*
 * Opens the profile of a brand's first customer and checks that a detour leaves it as it was. At
 * one brand he edits his surname and cancels, at the other he looks at what bonuses buy and goes
 * back. Both tests start from openProfile and know the customer by his 790 bonuses.
 */
import type { Page } from '@playwright/test';
import type { ClientName } from '../src/app/core/org/organization-ids.ts';
import { clientOrganizations } from '../demo-backend/organizations/clients.ts';
import type { World } from '../demo-backend/world.ts';
import { type App, expect, test } from './fixtures.ts';

/**
 * It runs while the tests are being collected, for test.use needs the id. An unknown name would
 * give undefined and stop the file there.
 */
const organization = (name: ClientName) => clientOrganizations.find(({ client }) => client === name)!;

async function openProfile(app: App, page: Page, world: World, name: ClientName): Promise<void> {
  await app.openAs(world.buyersOf(organization(name))[0].phone);
  await page.getByRole('button', { name: 'Профиль' }).tap();
}

test.describe('at gantermolo', () => {
  test.use({ organization: organization('gantermolo').id });

  test('a customer counts his bonuses, and thinks better of a change', async ({ app, demo, page }) => {
    await openProfile(app, page, demo.world, 'gantermolo');
    await expect(page.getByRole('button', { name: '790 Тремлов' })).toBeVisible();
    const surname = page.getByLabel('Фамилия');
    // The first match is taken, since a tap on a locator that fits several elements is an error.
    const data = page.getByRole('button', { name: 'Мои данные' }).first();

    await data.tap();
    await surname.fill('Иванова');
    await page.getByRole('button', { name: 'Отмена' }).tap();
    await expect(page.getByRole('button', { name: '790 Тремлов' })).toBeVisible();
    // The form is opened a second time because only the field itself can show whether the
    // cancelled surname was dropped.
    await data.tap();
    await expect(surname).toHaveValue('Соколова');
  });
});

test.describe('at vaskeline', () => {
  test.use({ organization: organization('vaskeline').id });

  test('a customer finds out what his bonuses are good for, and comes back', async ({ app, demo, page }) => {
    await openProfile(app, page, demo.world, 'vaskeline');
    await page.getByRole('button', { name: 'Потратить бонусы' }).tap();
    await expect(page.getByRole('button', { name: 'Спритц' })).toBeVisible();
    await app.pressBack();
    await expect(page.getByRole('button', { name: 'Бонусов 790' })).toBeVisible();
  });
});
