/*
 * Draws the pages of a pretend social network, where a visitor grants a login, joins a group or
 * publishes a post. `networkPage` works out visitor and task from the query, `choices` picks the
 * title and buttons for the page, and the script in the page acts on a click. A button with a deed
 * first posts it to the demo's control address and moves on after the answer, so the deed is known
 * before the next page opens.
 */
import { networkKey } from './operations/social.ts';
import { paths } from './paths.ts';
import type { World } from './world.ts';

/**
 * The first button gets the strong colour, so the order of the buttons in `choices` decides which
 * one looks like the main one.
 */
const style = `
body { margin: 0; padding: 24px 16px; font: 16px/1.4 system-ui, sans-serif; color: #1d1d1f; background: #eef2f7; }
main { display: grid; gap: 12px; max-width: 360px; margin: auto; padding: 20px; border-radius: 16px; background: #fff; }
h1, p { margin: 0; }
h1 { font-size: 20px; }
button { min-height: 44px; border: 0; border-radius: 12px; background: #e6eaf0; font: inherit; font-weight: 600; }
button:first-of-type { background: #2a5db0; color: #fff; }`;

/** Does what the button says: tells the demo what the visitor has done here, and goes on to the next page. */
const script = `
for (const button of document.querySelectorAll('button')) {
  button.onclick = async () => {
    const { deed, next } = button.dataset;
    if (deed) await fetch('${paths.control}network', { method: 'POST', body: deed });
    location.href = next;
  };
}`;

/**
 * Without `isDeed` the button's `data-deed` stays empty, which the script takes as nothing to
 * post.
 */
interface Choice {
  text: string;
  next: string;
  isDeed?: boolean;
  className?: string;
}

/** Pages that the real networks show, ending on the same addresses as theirs. */
function choices(page: string, visitor: string, task: string): { title: string; buttons: Choice[] } | null {
  // The task begins with the network's name: 'vkontakte-group' gives 'vkontakte'.
  const network = task.split('-')[0];
  const done = `${paths.networks}done`;
  // Leads back to the wall with visitor and task kept. `isOver` has no value, as its mere presence
  // turns the page into `wall-over`.
  const wall = `${paths.networks}wall?${new URLSearchParams({ visitor, task }).toString()}&isOver`;
  switch (page) {
    case 'login': {
      // The first of each pair is for consent, the second for refusal. One network hands over a
      // code, the others an access token with its lifetime. Both go behind the `#`, which a
      // browser doesn't send to the server.
      const [granted, refused] =
        network === 'vkontakte'
          ? [`code=${visitor}`, 'error=access_denied&error_description=User+denied']
          : [`access_token=${networkKey(network, visitor)}&expires_in=1800`, 'error=access_denied'];
      return {
        title: 'Разрешить приложению вход?',
        buttons: [
          { text: 'Разрешить', next: `${done}#${granted}` },
          { text: 'Отказать', next: `${done}#${refused}` },
        ],
      };
    }
    case 'group':
      return { title: 'Группа кафе', buttons: [{ text: 'Вступить в группу', next: done, isDeed: true }] };
    // Both buttons lead to the same closing page; just the first reports a post.
    case 'wall':
      return {
        title: 'Новая запись',
        buttons: [
          { text: 'Опубликовать', next: wall, isDeed: true, className: 'button-pro' },
          { text: 'Не публиковать', next: wall },
        ],
      };
    case 'wall-over':
      return {
        title: 'Готово',
        buttons: [{ text: 'Закрыть', next: done, className: 'js-confirm-widget-cancel' }],
      };
    case 'social-facebook-group-join':
      return {
        title: 'Страница кафе',
        buttons: [{ text: 'Нравится', next: `${paths.networks}close_popup.php?reload=1`, isDeed: true }],
      };
    case 'social-facebook-post':
      return {
        title: 'Новая запись',
        buttons: [{ text: 'Опубликовать', next: `${paths.networks}dialog/share/submit`, isDeed: true }],
      };
    // Last stops: without buttons the script has nothing to attach to.
    case 'done':
    case 'close_popup.php':
    case 'dialog/share/submit':
      return { title: 'Готово. Вернитесь в приложение', buttons: [] };
    default:
      return null;
  }
}

/**
 * The deed is JSON, whose double quotes would end the attribute early. A quote becomes `&#34;`,
 * and the browser turns it back before the script reads it.
 */
const escape = (text: string) => text.replace(/[&<>"']/g, (sign) => `&#${sign.charCodeAt(0)};`);

/** A page of the demo's social network; null for an address that it does not have. */
export function networkPage(page: string, query: URLSearchParams, world: World): string | null {
  const token = query.get('token');
  // An empty or unknown token, or a session without a buyer, leaves the visitor to the query.
  const owner = token && [...world.sessions.values()].find((session) => session.token === token)?.buyer;
  const visitor = (owner ? owner.id : query.get('visitor')) ?? '';
  // A task named outright wins; otherwise it is looked up by the id the app sent.
  const task = query.get('task') ?? world.nameFromApp(query.get('social_id') ?? query.get('post_id') ?? '');
  const shown = choices(query.has('isOver') ? `${page}-over` : page, visitor, task);
  if (!shown) return null;
  const deed = JSON.stringify({ visitor, task });
  const buttons = shown.buttons.map(
    ({ text, next, isDeed, className = '' }) =>
      `<button class="${className}" data-next="${escape(next)}" data-deed="${isDeed ? escape(deed) : ''}">${text}</button>`,
  );
  return `<!doctype html>
<html lang="ru">
  <meta charset="utf-8" />
  <meta name="viewport" content="width=device-width" />
  <title>Демо-соцсеть</title>
  <style>${style}</style>
  <main>
    <p>Демо-соцсеть</p>
    <h1>${shown.title}</h1>
    ${buttons.join('\n    ')}
  </main>
  <script>${script}</script>
</html>`;
}
