/*
 * Chooses a card for a takeaway order that has yet to be saved: the buyer starts with none, adds
 * one from the payment sheet, and finds it selected there and named on the payment line.
 */
import { coffee } from '../demo-backend/organizations/coffee.ts';
import { expect, test } from './fixtures.ts';
import { openForTakeaway } from './steps/order.ts';
import { openPaymentLine, saveCard } from './steps/payment.ts';

test.use({ organization: coffee.id });

test('pays for the order with a new card, once the bank has saved it', async ({ app, demo, page }) => {
  const [buyer] = demo.world.buyersOf(coffee);
  buyer.cards = [];
  await openForTakeaway(app, demo.world, coffee);
  const payment = await openPaymentLine(page, app);
  await payment.tap();
  const sheet = page.locator('app-shop-payment-type-modal');
  await sheet.getByRole('radio', { name: 'Новая карта' }).tap();
  await sheet.getByRole('button', { name: 'Продолжить' }).tap();
  await saveCard(page);
  // Read from the backend's buyer, so the screen is compared with the card really stored.
  const lastDigits = buyer.cards[0].card_number.slice(-4);
  await expect(sheet.getByRole('radio', { name: lastDigits, checked: true })).toBeVisible();
  await sheet.getByRole('button', { name: 'Продолжить' }).tap();
  await expect(payment).toHaveText(new RegExp(`Картой онлайн, \\*{4} ${lastDigits}`));
});
