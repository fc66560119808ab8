/*
 * Fills the brand chooser from the offered apps and keeps it in step with the app on show. An app
 * goes by the id of its first organisation, which is the value of its tile or option. offerBrands
 * comes first and only once, as it appends; showBrand then marks what is there.
 */
import type { DemoApp } from '../../demo-backend/control.ts';

/** The choice of a brand: a few to begin with, and a list of all the others on the last tile. */
const others = document.getElementById('other-brands')!;
const otherList = others.querySelector('select')!;

const idOf = ({ organizations: [{ id }] }: DemoApp) => id;

function tile(app: DemoApp): HTMLElement {
  const label = document.createElement('label');
  label.className = 'brand';
  const choice = Object.assign(document.createElement('input'), {
    type: 'radio',
    name: 'brand',
    value: idOf(app),
  });
  const sign = Object.assign(document.createElement('img'), { src: app.logo, alt: '' });
  label.append(choice, sign, app.name);
  return label;
}

export function offerBrands(apps: readonly DemoApp[]): void {
  others.before(...apps.filter(({ isMain }) => isMain).map(tile));
  const rest = apps.filter(({ isMain }) => !isMain);
  // With 10 apps, 3 of them main, this reads +7.
  others.querySelector('i')!.textContent = `+${rest.length}`;
  otherList.append(...rest.map((app) => new Option(app.name, idOf(app))));
}

/** Marks the chosen one, and lends the page its colour. */
export function showBrand(app: DemoApp): void {
  // Setting these from code fires no change event, so the brand is not opened a second time.
  for (const choice of document.querySelectorAll<HTMLInputElement>('input[name="brand"]'))
    choice.checked = choice.value === idOf(app);
  otherList.value = app.isMain ? '' : idOf(app);
  others.querySelector('span')!.textContent = app.isMain ? 'Другие бренды' : app.name;
  const sign = others.querySelector('img')!;
  sign.hidden = app.isMain;
  if (!app.isMain) sign.src = app.logo;
  document.getElementById('about')!.textContent = app.about;
  document.body.style.setProperty('--accent', app.accent);
  document.body.style.setProperty('--on-accent', app.onAccent);
}
