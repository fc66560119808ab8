import { createStore, setMany } from 'idb-keyval';
import type { ControlApi } from '../../demo-backend/control.ts';
import { organizationIds } from '../../src/app/core/org/organization-ids.ts';

/** Page around a card that shows with it. */
const AROUND = 12;
/** The phone on which the members of this page have logged in. */
const token = 'cards';

const list = document.getElementById('cards')!;
const template = document.getElementById('card') as HTMLTemplateElement;
const chosen = (name: string) =>
  document.querySelector<HTMLInputElement>(`input[name="${name}"]:checked`)!.value;

async function control<Name extends 'login' | 'customer'>(name: Name, request: ControlApi[Name]['request']) {
  const answer = await fetch(`/demo/api/${name}`, { method: 'POST', body: JSON.stringify(request) });
  return (await answer.json()) as ControlApi[Name]['response'];
}

/** Opens the app and moves it so that only its card is in sight. Done when the card is there. */
function openApp(figure: HTMLElement, folder: string): Promise<void> {
  const frame = document.createElement('iframe');
  frame.title = figure.className;
  frame.src = folder;
  frame.dataset.device = JSON.stringify({ width: Number(chosen('width')), height: 800 });
  figure.replaceChildren(frame);
  frame.addEventListener('load', () => {
    const style = document.createElement('style');
    // What the app wants to say would lie over the card.
    style.textContent =
      'ion-modal, ion-toast, app-check-age-overlay, app-receipt-reminder { display: none !important }';
    frame.contentDocument?.head.append(style);
  });
  return new Promise((shown) => {
    const follow = () => {
      const card = frame.contentDocument?.querySelector('main-page-block-card');
      const { top = 0, height = 0 } = card?.getBoundingClientRect() ?? {};
      if (height) {
        frame.style.top = `${AROUND - top}px`;
        figure.style.height = `${height + 2 * AROUND}px`;
      }
      if (height || !frame.isConnected) shown();
      if (frame.isConnected) setTimeout(follow, 300);
    };
    follow();
  });
}

async function open(section: HTMLElement): Promise<void> {
  const { organization: id = '' } = section.dataset;
  const groups = section.querySelector('select')!;
  const { customer, groups: known } = await control('login', {
    organizationId: id,
    token,
    phone: chosen('customer'),
  });
  groups.replaceChildren(...known.map((group) => new Option(group, group)));
  groups.value = customer?.group ?? '';
  const folder = `/member/${id}/`;
  await setMany(
    [
      [`${id}_token${id}`, token],
      [`${id}_isClientBuyerLogin`, 'true'],
    ],
    createStore(`NativeStorage ${folder}`, 'values'),
  );
  // Scrolled past in the meantime.
  if (!section.classList.contains('open')) return;
  await Promise.all([
    openApp(section.querySelector('.member')!, folder),
    openApp(section.querySelector('.guest')!, `/guest/${id}/`),
  ]);
}

let lastOpened = Promise.resolve();
/** One after another: an app that starts beside many others may give up waiting for its storage. */
function openInTurn(section: HTMLElement): void {
  section.classList.add('open');
  lastOpened = lastOpened
    .then(() => (section.classList.contains('open') ? open(section) : undefined))
    .catch((error: unknown) => console.error(section.id, error));
}

function close(section: HTMLElement): void {
  section.classList.remove('open');
  for (const figure of section.querySelectorAll('figure')) figure.replaceChildren();
}

// An app for each card would be too much at once: only those in sight run.
const sight = new IntersectionObserver(
  (entries) => {
    for (const { target, isIntersecting } of entries) {
      const section = target as HTMLElement;
      if (!isIntersecting) close(section);
      else if (!section.classList.contains('open')) openInTurn(section);
    }
  },
  { rootMargin: '200px' },
);

for (const [client, ids] of Object.entries(organizationIds)) {
  const section = (template.content.cloneNode(true) as DocumentFragment).querySelector('section')!;
  section.dataset.organization = ids[0];
  section.id = client;
  section.querySelector('h2')!.textContent = client;
  section.querySelector('select')!.addEventListener('change', async ({ target }) => {
    const group = (target as HTMLSelectElement).value;
    await control('customer', { organizationId: ids[0], token, group });
    void openApp(section.querySelector('.member')!, `/member/${ids[0]}/`);
  });
  list.append(section);
  sight.observe(section);
}

function reopen(): void {
  list.style.setProperty('--width', `${chosen('width')}px`);
  for (const section of list.querySelectorAll<HTMLElement>('.open')) openInTurn(section);
}
document.querySelector('header')!.addEventListener('change', reopen);
