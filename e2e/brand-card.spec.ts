/*
 * Measures what two brands' cards look like in tight places: one keeps its proportion beside
 * another app on a tablet, the other keeps its button in sight under a very long name. Both read
 * the layout from the running page.
 */
import { organizationIds } from '../src/app/core/org/organization-ids.ts';
import { expect, test } from './fixtures.ts';

test.describe('beside another app on a tablet', () => {
  test.use({ organization: organizationIds.quennivar[0], screen: { width: 1000, height: 844 } });

  test('keeps the card of a brand in proportion, in a narrow window and once that is turned', async ({
    app,
    page,
  }) => {
    const proportion = () =>
      page
        .locator('app-card-zone.face > .zone')
        .evaluate(({ clientWidth, clientHeight }) => clientWidth / clientHeight);
    await app.open();
    // With 0 digits the ratio may be off by less than 0.5: 1242 / 501 is about 2.48, so anything
    // from 1.98 to 2.98 passes.
    await expect.poll(proportion).toBeCloseTo(1242 / 501, 0);
    await page.setViewportSize({ width: 700, height: 390 });
    await expect.poll(proportion).toBeCloseTo(1242 / 501, 0);
  });
});

test.describe('on a phone', () => {
  test.use({ organization: organizationIds.pelvorand[0] });

  test('keeps the code within reach of a customer whose name is longer than the card', async ({
    app,
    demo,
    page,
  }) => {
    const organization = demo.world.organization(organizationIds.pelvorand[0]);
    const [customer] = demo.world.buyersOf(organization);
    // 45 letters without a space, so there is no ordinary place to break the line. The name is set
    // before the app opens and loads it.
    customer.name = 'Абдурахмангаджи'.repeat(3);
    await app.openAs(customer.phone);
    const card = page.locator('block-card-pelvorand');
    await expect(card).toContainText('Абдурахмангаджи');
    await expect(card.getByRole('button', { name: 'Показать код' })).toBeInViewport({ ratio: 1 });
  });
});
