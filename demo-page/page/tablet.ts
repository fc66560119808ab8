/*
 * Draws the waiter's list of tables and the code that leads a guest to the chosen one. Each call
 * of refreshTables() updates the link, asks for the tables of all organizations, and rebuilds the
 * list only if the answer differs from the last. The buttons send a task for their table and leave
 * the list as it is until the next refresh.
 */
import encodeQR from 'qr';
import type { ControlApi, DemoApp, DemoTable } from '../../demo-backend/control.ts';
import { control } from './control.ts';

/** What the waiter has in his hand: who sits where, what was ordered, and who calls him. */
const list = document.getElementById('tables')!;
const tableNumber = document.getElementById('table') as HTMLSelectElement;
/**
 * The type of a call is the index here, and 0 has no text: the types 1 and 3 read as a question
 * and a bill by card.
 */
const calls = ['', 'Есть вопрос', 'Счёт, наличными', 'Счёт, картой'];

/** The link in the code that stands on the chosen table. */
export function tableLink({ organizations: [{ id }] }: DemoApp): string {
  // Only the first organization counts, and there has to be one. With the id 12 and table 5 the
  // link ends in /app/12/?qr-url-desk=T5.
  return `${location.origin}/app/${id}/?qr-url-desk=T${tableNumber.value}`;
}

let shownLink = '';
function showLink(link: string): void {
  if (link === shownLink) return;
  shownLink = link;
  document.getElementById('table-code')!.innerHTML = encodeQR(link, 'svg');
  const anchor = document.getElementById('table-link') as HTMLAnchorElement;
  anchor.href = anchor.textContent = link;
}

function describe({ id, guests, bill, calls: open = [], isPaid }: DemoTable): HTMLElement {
  const entry = document.createElement('div');
  const dishes = bill?.lines ?? [];
  // Two dishes at 300 and one at 150 make 750; a table without a bill gets 0.
  const sum = dishes.reduce((total, { quantity, price }) => total + quantity * price, 0);
  const lines = dishes.map(({ name, quantity, price }) => `${name}, ${quantity}x${price} ₽`);
  const heading = document.createElement('h3');
  heading.textContent = `Столик ${id.replace(/\D/g, '')}, ${guests.join(', ')}`;
  const call = document.createElement('b');
  call.textContent = open.map((type) => calls[type]).join(', ');
  const account = document.createElement('p');
  account.textContent = [...lines, `Счёт: ${sum} ₽${isPaid ? ', оплачен' : ''}`].join('\n');
  entry.append(heading, call, account);
  return entry;
}

function button(
  text: string,
  { organizationId, token }: DemoTable,
  task: ControlApi['table']['request']['do'],
) {
  const element = document.createElement('button');
  element.type = 'button';
  element.textContent = text;
  element.addEventListener('click', () => void control('table', { organizationId, token, do: task }));
  return element;
}

/**
 * Even an empty list is written as [], so the first refresh differs from this and draws.
 */
let shownTables = '';
export async function refreshTables(app: DemoApp): Promise<void> {
  showLink(tableLink(app));
  // If one of the requests fails, the refresh ends here and the old list stays.
  const found = await Promise.all(
    app.organizations.map(({ id }) => control('tables', { organizationId: id })),
  );
  const tables = found.flat();
  // What stands still can be tapped.
  if (JSON.stringify(tables) === shownTables) return;
  shownTables = JSON.stringify(tables);
  list.replaceChildren(
    ...tables.map((table) => {
      const item = document.createElement('li');
      const tasks = document.createElement('div');
      tasks.className = 'row';
      if (table.calls?.length) tasks.append(button('Подхожу', table, 'come'));
      // Offered only while there is a bill to pay; closing the table is offered in any state.
      if (table.bill && !table.isPaid) tasks.append(button('Оплачено', table, 'pay'));
      tasks.append(button('Закрыть стол', table, 'close'));
      item.append(describe(table), tasks);
      return item;
    }),
  );
}
