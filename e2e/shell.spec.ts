/*
 * Runs the app inside a simulated phone shell. One test pays for an order on both platforms; the
 * other silences the shell's plug-ins one by one and expects the app to start each time.
 */
import { bakery } from '../demo-backend/organizations/bakery.ts';
import { coffee } from '../demo-backend/organizations/coffee.ts';
import { expect, test } from './fixtures.ts';
import { expectPlaced, fillCart, goToCheckout } from './steps/checkout.ts';
import { orderButton } from './steps/order.ts';
import { bankPage } from './steps/payment.ts';
import { ShellApp } from './steps/shell.ts';

for (const platform of ['android', 'ios'] as const) {
  test(`takes an order in the shell of a phone: ${platform}`, async ({ demo, page }) => {
    const app = await ShellApp.on(platform, page, demo, coffee);
    // He pays with a new one.
    demo.world.buyersOf(coffee)[0].cards = [];
    // The cards were removed first, so the payment has to go by the page of the bank.
    await fillCart(page, app, demo.world, coffee);
    await goToCheckout(page);
    await orderButton(page).tap();
    await bankPage(page).getByRole('button', { name: 'Оплатить 569,7 ₽' }).tap();
    await expectPlaced(page, '569,7 ₽');
  });
}

test('starts whichever plug-in of the shell is silent', async ({ demo, page }) => {
  const app = await ShellApp.on('android', page, demo, bakery);
  // Seeing the login after a tap proves that the app has started and reacts.
  const enterShop = async () => {
    await page.locator('app-bottom-menu').getByText('Меню').tap();
    await expect(page.locator('app-login-modal')).toBeVisible();
  };
  await app.open();
  await enterShop();
  // The first start has recorded which plug-ins are called. 'AppLauncher.openUrl', say, would
  // count as 'AppLauncher'. The set is built once, so calls made during the loop do not lengthen
  // it.
  for (const name of new Set(app.calls.map((call) => call.split('.')[0]))) {
    await test.step(name, async () => {
      const answers = app.plugins[name];
      app.plugins[name] = {};
      await page.reload();
      await enterShop();
      // Gives the answers back, so that one plug-in at a time is silent.
      app.plugins[name] = answers;
    });
  }
});
