import { numberText } from '../src/app/core/texts/numbers.ts';
import { acquirerCardId } from './customers/payments.ts';
import type { World } from './world.ts';
import { paths } from './paths.ts';

/**
 * What the bank's page does in the customer's browser: it tells the bank how it ended, then the app around it.
 * Without an answer the app waits, as it does when a real page hangs. A strict bank has the card checked by a page
 * inside its own: that page tells the app of a success as soon as the check is over.
 */
const script = `
const { payment, kind, card, manner } = document.body.dataset;
const isStrict = manner === 'strict';
const app = new URL(document.referrer || location.href).origin;
for (const button of document.querySelectorAll('button')) {
  button.onclick = async () => {
    for (const other of document.querySelectorAll('button')) other.disabled = true;
    const how = button.value;
    if (how === 'silent') return;
    const isPaid = how === 'paid';
    await fetch('${paths.control}payment', {
      method: 'POST',
      body: JSON.stringify({ paymentId: payment, isPaid }),
    });
    const answer = isPaid || (isStrict && kind === 'pay')
      ? { success: true, ...(kind === 'card' ? { card_id: JSON.parse(card) } : {}) }
      : { success: false, error_description: 'Банк отклонил карту. Попробуйте другую' };
    if (!isStrict) return parent.postMessage(JSON.stringify(answer), app);
    const checker = document.body.appendChild(document.createElement('iframe'));
    checker.hidden = true;
    checker.contentWindow.eval('(answer, app) => parent.parent.postMessage(answer, app)')(JSON.stringify(answer), app);
  };
}`;

const style = `
body { margin: 0; padding: 24px 16px; font: 16px/1.4 system-ui, sans-serif; color: #1d1d1f; background: #f3f5f8; }
main { max-width: 360px; margin: auto; padding: 20px; border-radius: 16px; background: #fff; }
h1 { margin: 0 0 4px; font-size: 20px; }
p { margin: 0 0 20px; color: #5c6470; }
label { display: block; margin-bottom: 12px; font-size: 13px; color: #5c6470; }
input { box-sizing: border-box; width: 100%; margin-top: 4px; padding: 12px; border: 1px solid #c9ced6; border-radius: 10px; font: inherit; color: #1d1d1f; }
div { display: flex; gap: 12px; }
button { width: 100%; min-height: 44px; margin-top: 8px; border: 0; border-radius: 12px; background: #eef0f3; font: inherit; font-weight: 600; color: inherit; }
button[value='paid'] { background: #1a7f4b; color: #fff; }
button:disabled { background: #eef0f3; color: #5c6470; }`;

const escape = (text: string) => text.replace(/[&<>"']/g, (sign) => `&#${sign.charCodeAt(0)};`);

/** The demo bank's page for a payment ("pay") or a new card ("card"); null when there is nothing to pay. */
export function bankPage(kind: string, paymentId: string, world: World): string | null {
  const payment = world.payments.get(paymentId);
  if (!payment || !['pay', 'card'].includes(kind)) return null;
  const cardId = acquirerCardId(payment);
  const card = world.isStrict ? world.ids.numberOf(cardId) : cardId;
  const form = `
    <label>Номер карты<input inputmode="numeric" autocomplete="off" value="2202 2000 0000 7700" /></label>
    <div>
      <label>Срок<input inputmode="numeric" autocomplete="off" value="12/30" /></label>
      <label>Код<input inputmode="numeric" autocomplete="off" value="123" /></label>
    </div>
    <button value="paid">${kind === 'card' ? 'Привязать карту' : `Оплатить ${numberText(payment.amount)}\u00a0₽`}</button>
    <button value="declined">Отклонить</button>
    <button value="silent">Ничего не отвечать</button>`;
  return `<!doctype html>
<html lang="ru">
  <meta charset="utf-8" />
  <meta name="viewport" content="width=device-width" />
  <title>Демо-банк</title>
  <style>${style}</style>
  <body data-manner="${world.manner}" data-payment="${escape(payment.id)}" data-kind="${kind}" data-card="${escape(JSON.stringify(card))}">
    <main>
      <h1>Демо-банк</h1>
      <p>${escape(payment.title)}</p>
      ${payment.isOver ? '<p>Этот платёж уже завершён.</p>' : form}
    </main>
    <script>${script}</script>
  </body>
</html>`;
}
