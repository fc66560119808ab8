import { organizationIds } from '../src/app/core/org/organization-ids.ts';
import { expect, test } from './fixtures.ts';

// As beside another app on a tablet.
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
  await expect.poll(proportion).toBeCloseTo(1242 / 501, 0);
  await page.setViewportSize({ width: 700, height: 390 });
  await expect.poll(proportion).toBeCloseTo(1242 / 501, 0);
});
