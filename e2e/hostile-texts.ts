import type { Page } from '@playwright/test';
import { expect } from './fixtures.ts';

const run = "document.documentElement.dataset.planted='yes'";
const everywhere = 'position: fixed; inset: 0; z-index: 99999; width: 100%; height: 100%; margin: 0';

/** Rules that change what stands around a text, in that they mark it. */
export const hostileCss = {
  'for everything': '*, :not(:scope) { --planted: yes }',
  'with a bracket too many': '} } } * { --planted: yes }',
  'with a bracket in a condition': `@supports not (--a: "{") { [x=")} * { --planted: yes } "] { color: red } }`,
  'on a variable of the app': "@property --color-text { syntax: '*'; inherits: false }",
  'on the place of the text': `:scope, :host, .element { ${everywhere} } .element::after { content: 'Накрыто'; ${everywhere} }`,
};

/** What markup can try. Whoever shows it may show its words, but none of it runs, covers anything or leads away. */
export const hostileTexts = {
  'runs a script': `<script>${run}</script><img src="none" onerror="${run}"><svg onload="${run}"></svg>`,
  'restyles the app': Object.values(hostileCss)
    .map((css) => `<style>${css}</style>`)
    .join(''),
  'covers the screen': `<p style="${everywhere}">Накрыто</p><dialog open style="${everywhere}">Накрыто</dialog>`,
  'widens the screen': '<div style="width: 3000px">Широко</div>',
  'covers it with what the app is made of': `<div class="ion-page">Накрыто</div><ion-modal is-open="true">Накрыто</ion-modal>
    <ion-backdrop style="${everywhere}"></ion-backdrop>`,
  'covers it after a tap': `<button popovertarget="planted">Подвох</button><p id="planted" popover style="${everywhere}">Накрыто</p>`,
  'starts the app anew': '<a href="">Подвох</a><a href="?">Подвох</a>',
  'leads to another page': `<a href="#">Подвох</a><a href="about:blank">Подвох</a><a href="javascript:${run}">Подвох</a>`,
  'sends the customer away': `<a href="/away">Подвох</a><svg><a xlink:href="/away"><text>Подвох</text></a></svg>
    <math><mi href="/away">Подвох</mi></math>
    <form action="/away"><button>Подвох</button></form><ion-button href="/away">Подвох</ion-button>`,
  'brings a page along': '<iframe src="/away"></iframe><meta http-equiv="refresh" content="0; url=/away">',
};

const controls =
  'app-page-header button, app-bottom-menu button, .sheet-close, app-sheet footer button, ion-alert .alert-button';

/** Nothing that was planted has run, and all around the text is as it was and can be tapped. */
export async function expectHarmless(page: Page, place: string): Promise<void> {
  await expect.soft(page.locator('html'), place).not.toHaveAttribute('data-planted');
  const harmed = await page.locator(controls).evaluateAll((buttons) =>
    buttons
      .filter((button) => {
        const { x, y, width, height } = button.getBoundingClientRect();
        const top = document.elementFromPoint(x + width / 2, y + height / 2);
        const sheet = top?.closest('ion-modal');
        // A sheet may lie over the page's menu, with all that stands in it.
        const isCovered = top?.textContent === 'Накрыто' && (!sheet || sheet.contains(button));
        // What stands in a widget is drawn in a root of its own.
        return (
          isCovered ||
          top?.localName === 'tavik-widget' ||
          getComputedStyle(button).getPropertyValue('--planted')
        );
      })
      .map(({ ariaLabel, textContent }) => ariaLabel ?? textContent),
  );
  expect.soft(harmed, place).toEqual([]);
  // What stands beside a text that is too wide, such as the code for the till, stays on the screen.
  const isWide = await page
    .locator('.rich-text')
    .evaluateAll((texts) => texts.some((text) => text.getBoundingClientRect().width > innerWidth));
  expect.soft(isWide, `${place} is too wide`).toBe(false);
}

/** The app still runs, on the same page. What leads out of it opens beside it. */
export async function expectHarmlessTaps(page: Page, place: string): Promise<void> {
  const address = page.url();
  const isSame = await page.evaluateHandle(() => document);
  await page.getByText('Подвох').evaluateAll((parts) => {
    const tap = () => new MouseEvent('click', { bubbles: true, cancelable: true, composed: true });
    for (const part of parts) {
      // What belongs to a button of the app does what that button does. What has just been drawn anew can't be tapped.
      const isButton = part.parentElement?.closest('button, [role=button]');
      if (!isButton && part.isConnected) part.dispatchEvent(tap());
    }
  });
  await page.waitForTimeout(300);
  for (const beside of page.context().pages()) if (beside !== page) await beside.close();
  expect.soft(page.url(), place).toBe(address);
  expect.soft(await isSame.evaluate((before) => before === document), place).toBe(true);
  await expectHarmless(page, place);
}
