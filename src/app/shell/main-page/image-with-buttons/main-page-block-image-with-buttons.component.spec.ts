/*
 * Renders the banner with a mocked tap service and reads the outcome from computed styles, picture
 * addresses and the calls of the mock. The tests cover its height, the places of its buttons, and
 * the delay after which it hides under a widget. In showBanner each tap answers 'widgetShown', so
 * that a button and the banner differ only in what the component makes of that answer.
 */
import { inputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { blockProviders } from '../../../../testing/block-providers';
import type { BlockButton, MainPageBlock } from '../../../state/main-page/main-page.records';
import { MainPageBlockImageWithButtonsComponent } from './main-page-block-image-with-buttons.component';

const button = (title: string): BlockButton => ({ title, action: 'shop', product_showcase_id: 'evening' });

/**
 * A second banner within one test needs resetTestingModule before it, since TestBed can't be
 * configured again once it has created a component.
 */
async function showBanner(block: Partial<MainPageBlock>) {
  const tap = vi.fn().mockResolvedValue('widgetShown');
  TestBed.configureTestingModule({ providers: blockProviders(375, { tap }) });
  const banner = TestBed.createComponent(MainPageBlockImageWithButtonsComponent, {
    bindings: [
      inputBinding('block', () => ({ type: 'image_with_buttons', image: 'https://cdn/tea.png', ...block })),
    ],
  });
  await banner.whenStable();
  const host = banner.nativeElement as HTMLElement;
  // Computed styles are there only for elements that are part of the document.
  document.body.append(host);
  const style = () => getComputedStyle(host);
  return { banner, host, tap, style };
}

afterEach(() => vi.useRealTimers());

it('is as high as its picture, or as the organisation says', async () => {
  const style = { marginHorizontal: 16, height: 200, borderWidthVertical: 2 };
  const byPicture = await showBanner({ style, image_param: { width: 2, height: 1 } });
  // The width is 375 - 2 * 16 = 343, and half of it, 171.5, is rounded to 172.
  expect(byPicture.host.querySelector('style')!.textContent).toContain('aspect-ratio: 343 / 172;');
  // The height of 0 leaves it to the picture, while the width is doubled to 686.
  expect(byPicture.host.querySelector('img')!.src).toContain('/686x0/');

  TestBed.resetTestingModule();
  const fixed = await showBanner({ style });
  // Both borders come off the given height: 200 - 2 * 2 = 196, which the picture's address doubles
  // to 392.
  expect(fixed.style().height).toBe('196px');
  expect(fixed.host.querySelector('img')!.src).toContain('/686x392/');
});

it('puts the rows of buttons above the wide one, if there is any', async () => {
  const style = { buttonOuterSpacing: 10, buttonHeight: 40, buttonInnerSpacing: 8 };
  const buttons = { button1: button('Завтрак'), button2: button(''), button3: button('Обед') };
  const { host, style: narrow } = await showBanner({ style, ...buttons });
  const rows = (css: CSSStyleDeclaration) =>
    ['--lower-row', '--upper-row'].map((name) => css.getPropertyValue(name));
  // Without a wide button the lower row sits at the edge of 10, and the upper one at 10 + 40 + 8 =
  // 58.
  expect(rows(narrow())).toEqual(['10px', '58px']);
  // The button with an empty title isn't drawn at all.
  expect([...host.querySelectorAll('[data-action]')].map(({ className }) => className)).toEqual([
    'button1',
    'button3',
  ]);

  TestBed.resetTestingModule();
  const { style: wide } = await showBanner({ style, ...buttons, button0: button('Ужин') });
  // The wide button takes the lowest place and moves both rows up by one step of 58.
  expect(rows(wide())).toEqual(['58px', '116px']);
});

it('hides under the widget that it opened, but not under one that a button opened', async () => {
  const { banner, host, tap, style } = await showBanner({
    action: 'tavik_widget',
    action_param: 'quiz',
    button1: button('Меню'),
  });
  // Faked just now, after the banner has settled, and for setTimeout alone, so that everything
  // else keeps its real time.
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  host.querySelector<HTMLElement>('.button1')!.click();
  // One call also proves that a click on the button doesn't count as one on the banner beneath.
  expect(tap).toHaveBeenCalledExactlyOnceWith('imageButton', {
    action: 'shop',
    param: undefined,
    title: 'Меню',
    showCaseId: 'evening',
  });
  // Well past the 750 ms after which a click on the banner itself would have hidden it.
  await vi.advanceTimersByTimeAsync(1000);
  expect(style().display).toBe('block');

  host.querySelector<HTMLElement>('.banner')!.click();
  // The two steps enclose the delay: still there at 700 ms, gone at 800.
  await vi.advanceTimersByTimeAsync(700);
  expect(style().display).toBe('block');
  await vi.advanceTimersByTimeAsync(100);
  // The timer merely sets a signal; the class on the host follows with the next change detection.
  banner.detectChanges();
  expect(style().display).toBe('none');
});
